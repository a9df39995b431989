/*
 * Takes an agreed price, asks how the note is to be formed, and follows that choice. Signing on
 * the handset moves to another screen with the price as a parameter, while a handwritten note asks
 * for its number and is saved from here. The guard runs that save and decides where it ends: at
 * the farmer, or in a toast with the form still open.
 */
import { navigate, ROUTES } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { useScreenGuard } from '@/app/frame/guard'
import { reasonOf } from '@/app/frame/refusals'
import { dismissKeyboard } from '@/app/kit/keyboard'
import { afterSheetClose } from '@/app/kit/sheets'
import { toasts } from '@/app/kit/toasts'
import type { EntityId } from '@/domain/kernel'
import { signGrn } from '../signGrn'
import { FormGrnMethod, useFormGrnDialogController } from './FormGrnDialog'
import { useManualGrnNumberDialogController } from './ManualGrnNumberDialog'

/** The two ways from a price to a note: the farmer signs on the handset, or has signed on paper. */
export const useForming = (farmerId: EntityId) => {
  const method = useFormGrnDialogController()
  const manualNumber = useManualGrnNumberDialogController()
  const guard = useScreenGuard({
    isOnline: false,
    requestGeolocation: false,
    onSubmitted: () => navigate(ROUTES.FARMER, { farmerId }),
    onSubmitFailed: error => toasts.show(t('field.grnPrint.saveFailedLabel', { reason: reasonOf(error) }), 'danger'),
  })

  const form = async (pricePerDryKg: number) => {
    // The price field may still have the focus, so the keyboard goes before a sheet comes up.
    await dismissKeyboard()
    const chosen = await method.open({})
    if (chosen === FormGrnMethod.SignAndPrint) navigate(ROUTES.GRN_SIGNATURE, { farmerId, pricePerDryKg })
    // Ends the signing way, which has already moved on, as well as a closed sheet.
    if (chosen !== FormGrnMethod.Manually) return
    await afterSheetClose()
    const digits = await manualNumber.open({})
    // Closing the number sheet gives no digits, and then nothing is saved.
    if (digits) guard.handleSubmit(() => signGrn(farmerId, { pricePerDryKg, manualNumber: digits }))
  }

  return { guard, method, manualNumber, form: (pricePerDryKg: number) => void form(pricePerDryKg) }
}
