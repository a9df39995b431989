/*
 * Refuses the scanned barrels of one plot as a single rejected harvest, with a reason typed by the
 * user. The barrels are listed as filled through useFarmHarvestList, and confirming records them
 * with their listed volumes. After submission the screen goes back.
 */
import { useNavigation } from '@react-navigation/native'
import { useState } from 'react'
import { ROUTES, useRouteParams } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { ScanScreen, useScanning } from '@/app/scanning'
import { BarrelLocation, pickUpRejectedHarvest } from '@/domain/collection'
import { FarmerPickupDetailsCards } from '../farmer-pickup/FarmerPickupDetailsCards'
import { asFullAsListed, useFarmHarvestList } from '../farmer-pickup/useFarmHarvestList'
import { RejectionReasonField } from './RejectionReasonField'

/** Where cocoa that is not good enough is refused, and its barrels are taken along dirty. */
export function FarmerPickupRejectedScreen() {
  const { farmerId, farmId } = useRouteParams(ROUTES.FARMER_PICKUP_REJECTED)
  const navigation = useNavigation()
  // Kept here and not inside the field, since it also decides whether confirm is enabled: a reason
  // of two spaces trims to nothing and leaves the button disabled.
  const [reason, setReason] = useState('')
  const { load, origin, list } = useFarmHarvestList({ farmerId, farmId })
  const scan = useScanning({ ...list, isOnline: false, load, onSubmitted: navigation.goBack })

  const confirm = () => {
    // The rejected harvest needs a plot. Until the farms are loaded, or if farmId is not among
    // them, confirming does nothing.
    if (!origin) return
    // The reason goes out as typed; trimming serves only the check for a blank one.
    scan.submitTogether(barrels => pickUpRejectedHarvest(origin, asFullAsListed(barrels), reason))
  }
  return (
    <ScanScreen
      scan={scan}
      title={t('field.farmerPickupRejected.headerTitle')}
      subtitle={t('field.farmerPickupRejected.headerSubtitle')}
      footer={<RejectionReasonField reason={reason} onChange={setReason} />}
      confirmLabel={t('field.farmerPickupEmpty.confirmCtaLabel')}
      isConfirmDisabled={reason.trim() === ''}
      onConfirm={confirm}
    >
      {([farmer]) =>
        farmer && (
          <FarmerPickupDetailsCards
            farmer={farmer}
            takenCount={scan.barrels?.length}
            onBarrelsCardPress={scan.pickerFor({ location: BarrelLocation.farmer(farmerId) })}
          />
        )
      }
    </ScanScreen>
  )
}
