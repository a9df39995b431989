/*
 * Lets someone change a shipment's notes in a bottom sheet and hands the text back through the
 * controller's `resolve`. The controller brings the current notes in as `data`; the form keeps a
 * draft of its own, so nothing outside it changes while someone types. Saving answers with the
 * trimmed draft, while cancelling, closing and going back answer with nothing.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { BottomSheet, type ModalController, SheetHeader, useModalController } from '@/app/kit/sheets'
import { ShipmentNotesField } from './ShipmentNotesField'

type Notes = { notes: string }
type Controller = ModalController<Notes, Notes>

export const useEditShipmentNotesDialogController = (): Controller => useModalController()

/** Answers with the notes as they shall be. Empty ones are an answer too. */
export function EditShipmentNotesDialog({ controller }: { controller: Controller }) {
  const { data, isOpen, opening, ref, resolve } = controller
  if (!data) return null
  // Resolving without a value differs from `{ notes: '' }`: the first says that nothing was
  // decided, the second clears the notes.
  const close = () => resolve()
  return (
    <BottomSheet isOpen={isOpen} bottomSheetRef={ref} onBack={close}>
      <SheetHeader title={t('hub.shipmentProgress.editNotes.title')} onClose={close} />
      <NotesForm key={opening} notes={data.notes} onCancel={close} onSave={notes => resolve({ notes })} />
    </BottomSheet>
  )
}

type NotesFormProps = Notes & { onCancel: () => void; onSave: (notes: string) => void }

function NotesForm({ notes, onCancel, onSave }: NotesFormProps) {
  const copy = useEditShipmentNotesDialogCopy()
  // The prop only seeds the draft, since useState ignores later values of it. The form relies on
  // `key={opening}` for this: a changed key mounts a new form, which starts from the notes given
  // then.
  const [typed, setTyped] = useState(notes)
  return (
    <View style={styles.form}>
      <ShipmentNotesField placeholder={copy.placeholder} value={typed} onChange={setTyped} />
      <ButtonRow>
        <CustomButton variant="secondary" label={copy.cancelCta} onPress={onCancel} />
        <CustomButton label={copy.saveCta} onPress={() => onSave(typed.trim())} />
      </ButtonRow>
    </View>
  )
}

const useEditShipmentNotesDialogCopy = () => ({
  placeholder: t('hub.shipmentProgress.editNotes.placeholder'),
  cancelCta: t('hub.shipmentProgress.editNotes.cancelCta'),
  saveCta: t('hub.shipmentProgress.editNotes.saveCta'),
})

const styles = StyleSheet.create({ form: { gap: styleTokens.spacing.md, paddingTop: styleTokens.spacing.sm } })
