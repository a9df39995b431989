/*
 * Offers two ways to form a note and hands the chosen one back to whoever awaits the controller's
 * `open`. Closing the sheet answers too, but with nothing.
 */
import { t } from '@/app/core/texts'
import { Glyph, type GlyphName, styleTokens, useAppTheme } from '@/app/core/theme'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { ColoredCard } from '@/app/kit/cards'
import { BottomSheet, SheetHeader, useModalController } from '@/app/kit/sheets'

/**
 * The constant and the type share a name, so one import serves for values and for annotations. A
 * new entry here widens the type by itself, but needs its own option in the sheet and a branch in
 * `useForming`.
 */
export const FormGrnMethod = { SignAndPrint: 'sign-and-print', Manually: 'manually' } as const
export type FormGrnMethod = (typeof FormGrnMethod)[keyof typeof FormGrnMethod]

/**
 * The sheet needs no input, yet `open` has to be given an object: without data nothing is
 * rendered.
 */
export const useFormGrnDialogController = () => useModalController<object, FormGrnMethod>()
type FormGrnDialogController = ReturnType<typeof useFormGrnDialogController>

const OPTION_ICON_SIZE = 40

/** Does the farmer sign on the handset, or was the note written by hand? */
export function FormGrnDialog({ controller }: { controller: FormGrnDialogController }) {
  const { ref, isOpen, data, resolve } = controller
  const { colors } = useAppTheme()
  const copy = useFormGrnDialogCopy()
  // Stands below the hooks, because React needs them to run in the same order on each render.
  if (!data) return null

  // Resolves without a method, which `useForming` takes as a change of mind.
  const close = () => resolve()
  const option = (label: string, icon: GlyphName, method: FormGrnMethod) => (
    <ColoredCard label={label} onPress={() => resolve(method)}>
      <Glyph name={icon} size={OPTION_ICON_SIZE} color={colors.primary} />
    </ColoredCard>
  )
  return (
    <BottomSheet bottomSheetRef={ref} isOpen={isOpen} onBack={close}>
      <SheetHeader title={copy.title} onClose={close} />
      <ButtonRow style={{ paddingTop: styleTokens.spacing.md }}>
        {option(copy.signAndPrintLabel, 'printer', FormGrnMethod.SignAndPrint)}
        {option(copy.formManuallyLabel, 'signature-freehand', FormGrnMethod.Manually)}
      </ButtonRow>
    </BottomSheet>
  )
}

const useFormGrnDialogCopy = () => ({
  title: t('field.farmerFormGRN.formGrn.title'),
  signAndPrintLabel: t('field.farmerFormGRN.formGrn.signAndPrintCta'),
  formManuallyLabel: t('field.farmerFormGRN.formGrn.formManuallyCta'),
})
