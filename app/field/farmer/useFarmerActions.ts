/*
 * Combines the car's barrels, those at the farmer, the harvests without a note and the latest note
 * into a list of labelled actions. Their order is the order in which they are offered, and isReady
 * tells the caller when the list can be shown.
 */
import { useIsFocused } from '@react-navigation/native'
import { useBarrelsInCar } from '@/app/components/barrels/useBarrelsInCar'
import { useBarrelsAtFarmer } from '@/app/components/farmers'
import { hasScreen, navigate, ROUTES } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import type { FarmerId } from '@/domain/registry'
import { useGrn } from './useGrn'
import { useNoGRNHarvestsCount } from './useNoGRNHarvestsCount'

type Action = { label: string; onPress: () => void }

/**
 * What a driver can do at a farmer. What could not be read rules nothing out: the screens behind the buttons look for
 * themselves.
 */
export const useFarmerActions = (farmerId: FarmerId) => {
  const isFocused = useIsFocused()
  const car = useBarrelsInCar({ runWhen: isFocused })
  const barrels = useBarrelsAtFarmer({ farmerId, runWhen: isFocused })
  const unsigned = useNoGRNHarvestsCount({ farmerId, runWhen: isFocused })
  const latest = useGrn(farmerId, isFocused)

  // One barrel that may be handed over is enough. After an error the result is not looked at.
  const canDeliver =
    car.error !== undefined || car.result.some(barrel => barrel.ensureCanBeHandedToFarmerWithCurrentStatus().isOk())
  const canPickUp = barrels.error !== undefined || barrels.result.length > 0
  // Compared with 0 and not tested for being greater, so that an unknown count also offers the
  // note.
  const canGenerateGrn = unsigned.count !== 0 && hasScreen(ROUTES.FORM_GRN)
  // Viewing gives way while a note can be generated, which keeps the list at three actions at
  // most.
  const canViewGrn = !canGenerateGrn && latest.grn !== undefined && hasScreen(ROUTES.VIEW_GRN)

  const actions: Action[] = []
  const offer = (label: string, onPress: () => void) => actions.push({ label, onPress })
  if (canDeliver) offer(t('field.farmerProfile.deliverButton'), () => navigate(ROUTES.DELIVER_TO_FARMER, { farmerId }))
  if (canPickUp) offer(t('field.farmerProfile.pickUpButton'), () => navigate(ROUTES.FARMER_PICKUP, { farmerId }))
  if (canGenerateGrn) offer(t('field.farmerProfile.grnButton'), () => navigate(ROUTES.FORM_GRN, { farmerId }))
  if (canViewGrn) offer(t('field.farmerProfile.viewGrnButton'), () => navigate(ROUTES.VIEW_GRN, { farmerId }))

  // An error counts as an answer for isReady, so one failed read does not hide the buttons for
  // good. The hint is left out if viewing a note is the only action.
  return {
    /** Until all is known, buttons would move under a finger. */
    isReady: [car, barrels, unsigned, latest].every(({ hasAnswer, error }) => hasAnswer || error),
    actions,
    hint: canDeliver || canPickUp || canGenerateGrn ? t('field.farmerProfile.hint') : undefined,
  }
}
