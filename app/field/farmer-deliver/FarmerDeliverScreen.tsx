/*
 * Connects the scan screen with cards for the farmer and the barrels in the car; pressing the
 * count opens the picker.
 */
import { FarmerAndBarrelsCards } from '@/app/components/farmers/FarmerAndBarrelsCards'
import { t } from '@/app/core/texts'
import { FullCarImage } from '@/app/kit/pictures'
import { ScanScreen } from '@/app/scanning'
import { useFarmerDeliver } from './useFarmerDeliver'

/** Where a driver leaves empty barrels with a farmer. */
export function FarmerDeliverScreen() {
  const { copy, scan, barrelsInCarCount, openPicker, confirm } = useFarmerDeliver()
  // The scan's loaded value is the farmer here, and no cards are drawn as long as it is missing.
  return (
    <ScanScreen scan={scan} {...copy} onConfirm={confirm}>
      {farmer =>
        farmer && (
          <FarmerAndBarrelsCards
            farmer={farmer}
            countLabel={t('common.barrelsInCarCardTitle')}
            countImage={FullCarImage}
            count={barrelsInCarCount}
            onCountPress={openPicker}
          />
        )
      }
    </ScanScreen>
  )
}
