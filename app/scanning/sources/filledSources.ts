/*
 * Groups filled barrels by the farm harvest they came from, and either shows these one by one or
 * gathers them under notes and farmers. Both builders start with findFillings, which joins
 * barrels, harvests and farms; the farmers, and for the second builder the notes, are looked up
 * afterwards from the ids it found. Records that the handset lacks leave fields empty, whereas a
 * failed query ends the whole build with its error.
 */
import { type Barrel, BarrelCollection, FarmHarvest, Grn } from '@/domain/collection'
import {
  asyncResult,
  type CDateTime,
  combineAsync,
  type EntityId,
  entityManager,
  err,
  groupBy,
  ok,
  type ResultAsync,
  uniq,
} from '@/domain/kernel'
import { Farm, Farmer } from '@/domain/registry'
import { findByIds } from './findByIds'
import { type BarrelSourceSet, BarrelSourceType, toSourceSet } from './vocabulary'

/** The barrels that one farm harvest filled, with what the handset knows of it. */
type Filling = {
  farmHarvestId: EntityId
  /**
   * Undefined when the handset doesn't have the record. Grade, note and times are then unknown
   * too.
   */
  harvest?: FarmHarvest
  /**
   * Taken from the harvest or, failing that, from what the first barrel says of it.
   */
  farmerId?: EntityId
  farm?: Farm
  barrels: BarrelCollection
}

/**
 * The queries run one after the other because the farms are searched by farmer ids that come from
 * the harvests.
 */
const findFillings = (barrels: readonly Barrel[]): ResultAsync<Filling[]> =>
  asyncResult(async () => {
    const groups = groupBy(barrels, ({ farmHarvestId }) => farmHarvestId)
    // Barrels without a harvest have no origin to show and are left out. This also makes the cast
    // to EntityId below hold.
    groups.delete(undefined)
    const harvests = await findByIds(FarmHarvest, [...groups.keys()])
    if (harvests.isErr()) return err(harvests.error)

    const origins = [...groups].map(([farmHarvestId, filled]) => {
      const harvest = harvests.value.get(farmHarvestId)
      // The barrels know themselves whose cocoa they hold.
      const { farmerId, plotId } = harvest ?? filled[0]?.harvest ?? {}
      const barrels = new BarrelCollection(filled)
      return { farmHarvestId: farmHarvestId as EntityId, harvest, farmerId, plotId, barrels }
    })
    // The empty array makes flatMap skip harvests without a farmer: a, undefined, a becomes a, a
    // and then just a.
    const farmerIds = uniq(origins.flatMap(({ farmerId }) => farmerId ?? []))
    // Fetches the farms of all these farmers at once. A farmer can have several, so the right one
    // is matched by plot as well, after which plotId has done its work and is dropped.
    return entityManager()
      .findMany(Farm, { farmerId: farmerIds })
      .map(farms =>
        origins.map(({ plotId, ...origin }) => ({
          ...origin,
          farm: farms.find(farm => farm.farmerId === origin.farmerId && farm.plotId === plotId),
        })),
      )
  })

/** One source for each farm harvest. */
export const buildFilledSourceSetsByOrigin = (
  barrels: readonly Barrel[],
  timeAgo = false,
): ResultAsync<BarrelSourceSet> =>
  findFillings(barrels).andThen(fillings =>
    findByIds(
      Farmer,
      fillings.map(({ farmerId }) => farmerId),
    ).map(farmers =>
      toSourceSet(
        fillings.map(({ farmHarvestId, harvest, farmerId, farm, barrels }) => ({
          key: farmHarvestId,
          group: {
            type: BarrelSourceType.Farm,
            farmerId,
            farmer: farmers.get(farmerId),
            farm,
            farmHarvestId,
            grade: harvest?.grade,
            grnId: harvest?.grnId,
            time: timeAgo ? harvest?.harvestDate : harvest?.collectedAt,
            timeAgo,
          },
          subgroups: [{ key: farmHarvestId, barrels }],
        })),
      ),
    ),
  )

/**
 * Harvests that are unknown or have no collection time are skipped. From 10:00 and 09:00 it gives
 * 09:00, and from nothing undefined.
 */
const earliestCollectedAt = (fillings: readonly Filling[]): CDateTime | undefined =>
  fillings
    .flatMap(({ harvest }) => harvest?.collectedAt ?? [])
    .reduce<CDateTime | undefined>((earliest, time) => (earliest && earliest <= time ? earliest : time), undefined)

/** One source for each goods received note, and one for each farmer whose harvests have none yet. */
export const buildFilledSourceSetsByGrn = (barrels: readonly Barrel[]): ResultAsync<BarrelSourceSet> =>
  asyncResult(async () => {
    const fillings = await findFillings(barrels)
    if (fillings.isErr()) return err(fillings.error)
    const found = await combineAsync(
      findByIds(
        Grn,
        fillings.value.map(({ harvest }) => harvest?.grnId),
      ),
      findByIds(
        Farmer,
        fillings.value.map(({ farmerId }) => farmerId),
      ),
    )
    if (found.isErr()) return err(found.error)
    const [notes, farmers] = found.value

    // Goes by the id and not by the note itself: harvests whose note isn't on the handset still
    // share one card, which then shows the earliest collection time in place of the signature's.
    const hasNote = ({ harvest }: Filling) => harvest?.grnId !== undefined
    // A farmer with both signed and unsigned harvests gets a card for each note and one more for
    // the rest. Unsigned harvests without a known farmer fall into one group, whose key becomes an
    // empty string.
    const groups = [
      ...groupBy(fillings.value.filter(hasNote), ({ harvest }) => harvest?.grnId),
      ...groupBy(
        fillings.value.filter(filling => !hasNote(filling)),
        ({ farmerId }) => farmerId,
      ),
    ]
    return ok(
      toSourceSet(
        groups.map(([id, members]) => {
          // All members of a group share the note or the farmer they were grouped by, so the first
          // can stand for them.
          const [first] = members
          const grnId = first?.harvest?.grnId
          // Without a note the id is undefined, which is no key in the map, so the time falls back
          // to the harvests.
          const grn = notes.get(grnId)
          return {
            key: id ?? '',
            group: {
              type: BarrelSourceType.Farmer,
              farmer: farmers.get(first?.farmerId),
              grnId,
              grn,
              time: grn?.signedAt ?? earliestCollectedAt(members),
            },
            subgroups: members.map(({ farmHarvestId, harvest, farm, barrels }) => ({
              key: farmHarvestId,
              subgroup: { farm, qualityControlDone: harvest?.qualityControlAt !== undefined },
              barrels,
            })),
          }
        }),
      ),
    )
  })
