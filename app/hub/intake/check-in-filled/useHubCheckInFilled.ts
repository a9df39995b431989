/*
 * Leads one harvest from the first tag to the common check-in. A barrel is accepted on a pretended
 * copy, then the scale asks for its gross weight, and `tryWeighing` writes the outcome on that
 * copy. The gross weights are kept beside the copies, because the copies themselves carry net
 * weights. `confirm` gathers weights and escalations by barrel id and passes them to
 * `checkInHarvest`.
 */
import { useState } from 'react'
import { DoubleScanDialogChangeButtonType, useSdkBarrels } from '@/app/components/barrels'
import { useBarrelWetWeightController } from '@/app/components/barrels/wet-weight'
import { type FarmHarvestOrigin, useFarmHarvest } from '@/app/components/farm-harvests'
import { navigate, ROUTES, useRouteParams } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { useCurrentFacility, useLoader } from '@/app/frame/queries'
import { useScanning } from '@/app/scanning'
import {
  BARREL_CONTENTS_STATUS_FILLED,
  BARREL_LOCATION_STATUS_AWAITING_CHECKIN,
  type Barrel,
  BarrelLocation,
} from '@/domain/collection'
import { combineAsync, DomainError, type EntityId, errAsync, okAsync } from '@/domain/kernel'
import { checkInHarvest } from './checkInHarvest'
import { tryWeighing } from './tryWeighing'

type HarvestToCheckIn = FarmHarvestOrigin & { barrelsCount: number }

const useHarvestToCheckIn = (farmHarvestId: EntityId) => {
  const { id: facilityId } = useCurrentFacility()
  const { getFarmHarvestOrigin } = useFarmHarvest()
  const { getBarrelsToWeighCount } = useSdkBarrels()
  return useLoader<HarvestToCheckIn | undefined>(
    { runWhen: facilityId !== undefined, isOnline: true },
    {
      name: 'useHarvestToCheckIn',
      initial: undefined,
      key: [facilityId, farmHarvestId],
      // The facility is checked again here although `runWhen` waits for it, since the type still
      // allows undefined.
      read: () =>
        facilityId
          ? combineAsync(getFarmHarvestOrigin(farmHarvestId), getBarrelsToWeighCount(facilityId, farmHarvestId)).map(
              ([origin, barrelsCount]) => ({ ...origin, barrelsCount }),
            )
          : okAsync(undefined),
    },
  )
}

/** The barrels of one harvest, each put on the scale when its tag was read, and then checked in together. */
export const useHubCheckInFilled = () => {
  const { farmHarvestId } = useRouteParams(ROUTES.HUB_CHECK_IN_FILLED)
  const { id: facilityId } = useCurrentFacility()
  const { getFarmHarvestById } = useFarmHarvest()
  const load = useHarvestToCheckIn(farmHarvestId)
  const scale = useBarrelWetWeightController()
  // By the listed copy: a barrel that is listed anew has to be weighed anew.
  const [grossWeights] = useState(() => new WeakMap<Barrel, number>())

  const scan = useScanning({
    isOnline: true,
    load,
    pretend: true,
    isPaused: scale.isOpen,
    changeButton: DoubleScanDialogChangeButtonType.ChangeWeight,
    // One gram only holds the place until the scale has answered: `weigh` then puts the real net
    // weight on the copy. The check-in itself uses the gross weights, so this gram is not what
    // gets recorded.
    accept: barrel =>
      barrel.farmHarvestId === farmHarvestId
        ? barrel.checkInWithHarvest({ type: 'net', harvestWeightInGrams: 1 })
        : errAsync(new DomainError(t('general.refusals.barrel.otherHarvest'))),
    // A barrel whose first weighing is dismissed or fails leaves the list again; otherwise it
    // would count as scanned with its one gram.
    async onAccepted(barrel) {
      if (!(await weigh(barrel))) await scan.remove(barrel)
    },
    // Here the result is ignored on purpose: when a change is dismissed, the barrel stays listed
    // with its earlier weight.
    onChanged: barrel => void weigh(barrel),
    onSubmitted: () => navigate(ROUTES.HUB_HOME),
  })

  // The scale opens with the former gross weight, or with none the first time. The new one is
  // stored only after `tryWeighing` has succeeded, so the map and the copy keep telling the same
  // weighing.
  const weigh = async (barrel: Barrel): Promise<boolean> => {
    const answer = await scale.open({ barrel, totalWeightInGrams: grossWeights.get(barrel) })
    if (!answer || (await tryWeighing(barrel, answer)).isErr()) return false
    grossWeights.set(barrel, answer.totalWeightInGrams)
    scan.show(barrel)
    return true
  }

  const { barrelsCount = 0 } = load.result ?? {}
  const confirm = () =>
    scan.submitTogether(barrels => {
      // A weight that is missing travels on as undefined, and `checkInHarvest` refuses it by name
      // of the barrel.
      const weighings = new Map(
        barrels.map(({ listed }) => [
          listed.id,
          { totalWeightInGrams: grossWeights.get(listed), escalation: listed.harvest?.escalationStatus },
        ]),
      )
      return getFarmHarvestById(farmHarvestId).andThen(harvest => checkInHarvest(harvest, barrelsCount, weighings))
    })

  // The count is 0 until the harvest has loaded, hence the test for more than zero: 3 of 3 barrels
  // are complete, 2 of 3 are not, and neither are 0 of 0.
  return {
    scan,
    scale,
    isComplete: barrelsCount > 0 && scan.barrels?.length === barrelsCount,
    openPicker: scan.pickerFor(
      facilityId
        ? {
            location: BarrelLocation.facility(facilityId),
            locationStatus: BARREL_LOCATION_STATUS_AWAITING_CHECKIN,
            contentsStatus: BARREL_CONTENTS_STATUS_FILLED,
            farmHarvestId,
          }
        : undefined,
    ),
    confirm,
  }
}
