import { t } from '@/app/core/texts'
import { BottomSheet, type ModalController, SheetHeader, useModalController } from '@/app/kit/sheets'
import type { FarmHarvestGrade } from '@/domain/kernel'
import type { JuteBag } from '@/domain/processing'

/** Only bags of the shipment's grade are offered. */
type AddJuteBagsDialogArgs = { grade: FarmHarvestGrade }
/** In the order of their label numbers. */
type AddJuteBagsDialogResult = { juteBags: readonly JuteBag[] }
type Controller = ModalController<AddJuteBagsDialogArgs, AddJuteBagsDialogResult>

export const useAddJuteBagsDialogController = (): Controller => useModalController()

/** Answers with the jute bags that go into a shipment. */
export function AddJuteBagsDialog({ controller }: { controller: Controller }) {
  const { data, isOpen, ref, resolve } = controller
  if (!data) return null
  return (
    <BottomSheet isOpen={isOpen} bottomSheetRef={ref} onBack={() => resolve()}>
      <SheetHeader title={t('hub.shipmentProgress.addJuteBags.title')} onClose={() => resolve()} />
    </BottomSheet>
  )
}
