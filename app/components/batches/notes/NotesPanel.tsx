import type { StyleProp, ViewStyle } from 'react-native'
import { InfoPanel } from '@/app/kit/controls'
import { BatchNoteCard, type BatchNoteItem } from './BatchNoteCard'
import { useBatchNotesCopy } from './useBatchNotesCopy'

type NotesPanelProps = {
  /** The newest first. */
  notes: readonly BatchNoteItem[]
  /** Only for those who can add one here. */
  onAddNote?: () => void
  onViewAll: () => void
  style?: StyleProp<ViewStyle>
}

/** The latest note on a batch, and the way to the others. */
export function NotesPanel({ notes, onAddNote, onViewAll, style }: NotesPanelProps) {
  const copy = useBatchNotesCopy()
  const [newest] = notes
  return (
    <InfoPanel
      title={copy.notesTitle}
      icon="note-edit-outline"
      actionLabel={onAddNote && copy.addNoteCtaLabel}
      onActionPress={onAddNote}
      footerLabel={notes.length > 1 ? copy.viewAllNotesLabel(notes.length) : undefined}
      onFooterPress={onViewAll}
      style={style}
    >
      {newest && <BatchNoteCard note={newest} />}
    </InfoPanel>
  )
}
