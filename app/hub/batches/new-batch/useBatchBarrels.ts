/*
 * Decides which barrels may join a batch and keeps the harvest behind each of them. A scanned
 * barrel is judged by check, which stores its origin, and ask then uses that origin to put
 * questions to the user. The grade and the groups are worked out from the scanned list and the
 * stored origins, so both follow the list when it changes. The origins and the early allowances
 * live as long as the screen does.
 */
import { useIsFocused } from '@react-navigation/native'
import { useRef, useState } from 'react'
import { useScannedBarrel } from '@/app/components/barrels'
import { type FarmHarvestOrigin, useBatchableBarrels, useFarmHarvest } from '@/app/components/farm-harvests'
import { ensureIsBatchable } from '@/app/components/farm-harvests/fermentation'
import { useCurrentFacility } from '@/app/frame/queries'
import { afterSheetClose } from '@/app/kit/sheets'
import { RejectSilently, useScanning } from '@/app/scanning'
import {
  BARREL_LOCATION_STATUS_AWAITING_FERMENTATION,
  type Barrel,
  type BarrelId,
  BarrelLocation,
  type FarmHarvestId,
} from '@/domain/collection'
import {
  asyncResult,
  combine,
  err,
  FARM_HARVEST_GRADE_DOMESTIC,
  type FarmHarvestGrade,
  ok,
  type ResultAsync,
} from '@/domain/kernel'
import { HarvestPromptResult, HarvestPromptType, useHarvestPromptDialogController } from './HarvestPromptDialog'
import { groupByHarvest } from './scannedHarvestGroups'

type BatchBarrelsOptions = {
  isScanning: boolean
  /** Somebody looks at what the batch will be. */
  isPaused: boolean
  onSubmitted: () => void
}

/** The barrels that go into the batch, with the harvests that they hold. */
export const useBatchBarrels = (options: BatchBarrelsOptions) => {
  const { id: facilityId } = useCurrentFacility()
  const { getFarmHarvestOrigin } = useFarmHarvest()
  const load = useBatchableBarrels({ facilityId, runWhen: useIsFocused() })
  const prompt = useHarvestPromptDialogController()
  /** Of every barrel that has passed the check, as it was then. */
  const [origins] = useState(() => new Map<BarrelId, FarmHarvestOrigin>())
  /** Harvests that still ferment, and may go into the batch all the same. */
  const allowedEarly = useRef(new Set<FarmHarvestId>())

  /** None until the batch has a barrel. It is asked for anew at each tag, which may come before the next drawing. */
  const getGrade = (): FarmHarvestGrade | undefined => {
    // The first barrel speaks for the whole batch, since check holds later ones to its grade. scan
    // is assigned further down, so this may run only after that line.
    const [first] = scan.barrels?.exportArray() ?? []
    return first && origins.get(first.id)?.farmHarvest.grade
  }

  // The checks run in order and stop at the first failure: status and harvest, origin,
  // fermentation, grade. With no batch grade yet, the harvest is compared with its own grade, so a
  // first barrel sets the grade. The origin is stored last, so a barrel that fails a check gets no
  // entry from it.
  const check = (barrel: Barrel): ResultAsync<unknown> =>
    combine(
      barrel.ensureStatusIs({ locationStatus: [BARREL_LOCATION_STATUS_AWAITING_FERMENTATION] }),
      barrel.ensureHarvestCollected(),
    )
      .asyncAndThen(([, farmHarvestId]) => getFarmHarvestOrigin(farmHarvestId))
      .andThrough(({ farmHarvest }) => ensureIsBatchable(farmHarvest))
      .andThrough(({ farmHarvest }) => farmHarvest.ensureGradeIs(getGrade() ?? farmHarvest.grade))
      .andTee(origin => origins.set(barrel.id, origin))

  // Needs the origin that check has stored; without one the barrel is declined.
  const ask = (barrel: Barrel): ResultAsync<void> =>
    asyncResult(async () => {
      const declined = err(new RejectSilently(barrel.id))
      const origin = origins.get(barrel.id)
      if (!origin) return declined
      const { farmHarvest, farm, farmer } = origin
      // Read before the barrel is in the list, so no grade means that this barrel would start the
      // batch.
      const isFirst = getGrade() === undefined
      // An allowance holds for one batch only. Once the list has been emptied, the question comes
      // up again, which is why this precedes the lookup below.
      if (isFirst) allowedEarly.current.clear()
      const isTooYoung = farmHarvest.ensureIsReadyForBatch().isErr() && !allowedEarly.current.has(farmHarvest.id)

      // A first barrel that is both domestic and too young brings two questions, the grade first.
      // A later barrel can bring only the second.
      const questions: HarvestPromptType[] = []
      if (isFirst && farmHarvest.grade === FARM_HARVEST_GRADE_DOMESTIC) questions.push(HarvestPromptType.DomesticGrade)
      if (isTooYoung) questions.push(HarvestPromptType.NotReady)
      for (const type of questions) {
        const names = { plotName: farm.name, farmerName: farmer.name.getFullName() }
        // One controller serves both questions, so each sheet has to be answered and closed before
        // the next opens.
        const answer = await prompt.open({ type, barrel, ...names, harvestDate: farmHarvest.harvestDate })
        await afterSheetClose()
        if (answer !== HarvestPromptResult.Confirm) return declined
      }
      // Remembered only after each question was confirmed. Further barrels of the same harvest
      // then join without being asked about again.
      if (isTooYoung) allowedEarly.current.add(farmHarvest.id)
      return ok()
    })

  const scan = useScanning({ ...options, isOnline: true, load, accept: check, ask })
  // Also handed out, so that useCreateBatch can group the list it submits by the same origins.
  // Origins of barrels no longer listed do no harm, because the grouping starts from the barrels.
  const group = (barrels: readonly Barrel[]) => groupByHarvest(barrels, origins)

  return {
    scan,
    /** The barrel that was just read. */
    scannedBarrel: useScannedBarrel(scan.scannedBarrel),
    prompt,
    grade: getGrade(),
    groups: group(scan.barrels?.exportArray() ?? []),
    group,
    openPicker: scan.pickerFor(
      facilityId
        ? {
            location: BarrelLocation.facility(facilityId),
            locationStatus: BARREL_LOCATION_STATUS_AWAITING_FERMENTATION,
          }
        : undefined,
    ),
  }
}

export type BatchBarrels = ReturnType<typeof useBatchBarrels>
