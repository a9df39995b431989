/*
 * Reads a `Grn` together with the farm summaries and the total price drawn from it, as one load
 * behind a hook. The `Grn` comes by its id or from a search for the farmer's latest; harvests and
 * farms are then read side by side, merged into summaries and priced. A failed `Grn` read fails
 * the whole load, while failed harvests or farms only leave the result poorer.
 */
import { type GrnHarvest, readGrnHarvest } from '@/app/components/notes/label/grnLabelSources'
import { ownAnswer, useLoader } from '@/app/frame/queries'
import { useEm } from '@/client'
import { Grn } from '@/domain/collection'
import {
  asyncResult,
  type EntityId,
  type EntityManager,
  err,
  type Money,
  NotFound,
  ok,
  type ResultAsync,
} from '@/domain/kernel'
import { type Farm, Farmer } from '@/domain/registry'
import { collectFarmSummaries, type GrnFarmSummary } from './farmSummaries'

type ViewGrnOptions = { farmerId: EntityId; grnId?: EntityId; runWhen: boolean }

type ViewedGrn = {
  grn: Grn
  /** Absent when the harvests could not be read: a wrong sum is worse than none. */
  covered?: { farms: readonly GrnFarmSummary[]; totalPrice: Money }
}

/** A signed note, or the farmer's latest one, with what it covers. */
export const useViewGRN = ({ farmerId, grnId, runWhen }: ViewGrnOptions) => {
  const em = useEm()
  const load = useLoader<ViewedGrn | undefined>(
    { runWhen },
    {
      name: 'useViewGRN',
      initial: undefined,
      key: [farmerId, grnId],
      read: () => (grnId ? Grn.loadById<Grn>(grnId) : findLatest(em, farmerId)).andThen(withWhatItCovers),
    },
  )
  return ownAnswer(load, undefined)
}

/**
 * Asks for one row, newest signature first. An empty result is turned into `NotFound`, so the step
 * that follows always has a `Grn` to work on.
 */
const findLatest = (em: EntityManager, farmerId: EntityId): ResultAsync<Grn> =>
  em
    .findMany(Grn, { farmerId, $orderBy: ['signedAt.datetime DESC'], $limit: 1 })
    .andThen(([latest]) => (latest ? ok(latest) : err(new NotFound('This farmer has no GRN yet'))))

const withWhatItCovers = (grn: Grn): ResultAsync<ViewedGrn> =>
  asyncResult(async () => {
    // Both reads turn an err into a plain value, so one that fails does not discard the other.
    const [harvests, farms] = await Promise.all([readHarvests(grn), readFarms(grn)])
    // Undefined harvests pass through `&&` and leave `covered` absent. An empty array is truthy,
    // so it is still priced, at 0 grams.
    return ok({ grn, covered: harvests && priceFarms(grn, collectFarmSummaries(harvests, farms)) })
  })

const priceFarms = ({ pricePerDryKg }: Grn, farms: readonly GrnFarmSummary[]): ViewedGrn['covered'] => {
  const grams = farms.reduce((total, { weightInGrams }) => total + weightInGrams, 0)
  // The price is per kilogram: farms with 1500 and 2250 grams give 3750 / 1000, so 3.75 times the
  // price.
  return { farms, totalPrice: pricePerDryKg.times(grams / 1000) }
}

const readHarvests = (grn: Grn): Promise<GrnHarvest[] | undefined> =>
  grn
    .getFarmHarvests({ resetCache: true })
    .andThen(harvests => harvests.eachAsync(readGrnHarvest))
    .unwrapOr(undefined)

/** Without them the note misses names, and no more. */
const readFarms = ({ farmerId }: Grn): Promise<readonly Farm[]> =>
  Farmer.loadById<Farmer>(farmerId)
    .andThen(farmer => farmer.getFarms())
    .map(farms => farms.exportArray())
    .unwrapOr([])
