/*
 * Asks for a description of damage in a bottom sheet and resolves the controller with the text.
 * The outer component deals with the controller, while the typed text lives in the inner form.
 * Cancelling and going back both resolve without a value, which is how the caller tells them from
 * a report.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { TextField } from '@/app/kit/forms'
import { BottomSheet, type ModalController, SheetHeader, useModalController } from '@/app/kit/sheets'

type ReportJuteBagDamageDialogArgs = { labelNumber: string }
type Controller = ModalController<ReportJuteBagDamageDialogArgs, string>

export const useReportJuteBagDamageDialogController = (): Controller => useModalController()

/** Answers with what is wrong with a jute bag. */
export function ReportJuteBagDamageDialog({ controller }: { controller: Controller }) {
  const { data, isOpen, opening, ref, resolve } = controller
  const copy = useReportJuteBagDamageDialogCopy()
  // Stands after the copy hook, so that the hooks run in the same order with and without data.
  if (!data) return null

  // The wrapper drops any argument, so a press event can't end up as the answer.
  const onBack = () => resolve()
  // The key ties the form to one opening: when it changes, React mounts a fresh form and the text
  // typed before is gone.
  return (
    <BottomSheet isOpen={isOpen} bottomSheetRef={ref} onBack={onBack}>
      <SheetHeader title={copy.title} onBack={onBack} />
      <DescriptionForm key={opening} copy={copy} onCancel={onBack} onReport={resolve} />
    </BottomSheet>
  )
}

type DescriptionFormProps = {
  copy: ReturnType<typeof useReportJuteBagDamageDialogCopy>
  onCancel: () => void
  /**
   * Receives trimmed text that is not empty, as the button is disabled otherwise.
   */
  onReport: (description: string) => void
}

function DescriptionForm({ copy, onCancel, onReport }: DescriptionFormProps) {
  const [typed, setTyped] = useState('')
  // The field keeps the raw text, so a space between two words can be typed, while the check and
  // the answer use the trimmed one. "  torn  " is reported as "torn", and spaces alone leave the
  // report button disabled.
  const description = typed.trim()
  return (
    <View style={styles.form}>
      <Text variant="bodyLarge">{copy.descriptionLabel}</Text>
      <TextField aria-label={copy.descriptionLabel} multiline value={typed} onChangeText={setTyped} />
      <ButtonRow>
        <CustomButton variant="secondary" label={copy.cancelCta} onPress={onCancel} />
        <CustomButton label={copy.reportCta} isDisabled={description === ''} onPress={() => onReport(description)} />
      </ButtonRow>
    </View>
  )
}

const useReportJuteBagDamageDialogCopy = () => ({
  title: t('general.juteBags.reportDamage.title'),
  descriptionLabel: t('general.juteBags.reportDamage.descriptionLabel'),
  cancelCta: t('general.juteBags.reportDamage.cancelCta'),
  reportCta: t('general.juteBags.reportDamage.reportCta'),
})

const styles = StyleSheet.create({ form: { gap: styleTokens.spacing.md, paddingTop: styleTokens.spacing.sm } })
