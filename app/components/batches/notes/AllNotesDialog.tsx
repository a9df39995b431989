/*
 * Lists a batch's notes in a bottom sheet and puts a stage heading above a note whenever its stage
 * differs from that of the note before. Notes are neither sorted nor grouped here, so a stage that
 * comes back later gets its heading again. Closing resolves the controller without an answer.
 */
import { FlatList, StyleSheet, View } from 'react-native'
import { styleTokens } from '@/app/core/theme'
import { BottomSheet, type ModalController, SheetHeader, useModalController } from '@/app/kit/sheets'
import { BatchLocationHeading } from './BatchLocationHeading'
import { BatchNoteCard, type BatchNoteItem } from './BatchNoteCard'
import { useBatchNotesCopy } from './useBatchNotesCopy'

type Controller = ModalController<{ notes: readonly BatchNoteItem[] }, never>

export const useAllNotesDialogController = (): Controller => useModalController()

const NOTES_MAX_HEIGHT = 420

/** Every note on a batch, under the stages in which they were written. */
export function AllNotesDialog({ controller }: { controller: Controller }) {
  const { data, isOpen, ref, resolve } = controller
  const { allNotesTitleLabel } = useBatchNotesCopy()
  if (!data) return null
  const { notes } = data
  const onBack = () => resolve()
  // For the first note, notes[-1] is undefined, so it gets a heading. The stages bagging, bagging,
  // tumbler give two headings, above the first and the third note.
  return (
    <BottomSheet isOpen={isOpen} bottomSheetRef={ref} onBack={onBack} scrolls={false}>
      <SheetHeader title={allNotesTitleLabel} onBack={onBack} />
      <FlatList
        data={notes}
        keyExtractor={note => note.id}
        renderItem={({ item: note, index }) => (
          <View style={styles.note}>
            {note.locationType !== notes[index - 1]?.locationType && <BatchLocationHeading type={note.locationType} />}
            <BatchNoteCard note={note} />
          </View>
        )}
        style={styles.list}
        contentContainerStyle={styles.notes}
      />
    </BottomSheet>
  )
}

/**
 * The list is as tall as its notes up to NOTES_MAX_HEIGHT, and scrolls beyond that.
 */
const styles = StyleSheet.create({
  list: { flexGrow: 0, flexShrink: 1, maxHeight: NOTES_MAX_HEIGHT },
  notes: { gap: styleTokens.spacing.normal, paddingTop: styleTokens.spacing.sm },
  note: { gap: styleTokens.spacing.normal },
})
