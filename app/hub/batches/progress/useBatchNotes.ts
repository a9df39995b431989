/*
 * Turns comments into note items and offers two changes that begin with a prompt: adding a note,
 * and marking the batch for domestic sale. Each waits for the text first and then submits through
 * the guard, whose step gets the batch freshly loaded.
 */
import { toNoteItems, useAllNotesDialogController } from '@/app/components/batches/notes'
import { recordTogether, type UserId } from '@/domain/kernel'
import { type BatchComment, BatchCommentId } from '@/domain/processing'
import { BatchPromptType, useBatchPromptDialogController } from './BatchPromptDialog'
import type { BatchGuard } from './useBatchGuard'

type BatchNotesOptions = {
  comments: readonly BatchComment[]
  getUserName: (userId: UserId) => string
  guard: BatchGuard
}

/** What people say of a batch, also when it is no good for export. */
export const useBatchNotes = ({ comments, getUserName, guard }: BatchNotesOptions) => {
  const prompt = useBatchPromptDialogController()
  const allNotes = useAllNotesDialogController()
  const notes = toNoteItems(comments, getUserName)

  const addNote = async () => {
    const text = await prompt.open({ type: BatchPromptType.AddNote })
    // A cancelled prompt gives no text, and then nothing is submitted.
    if (text) guard.submit(batch => batch.postComment(BatchCommentId.generate(), text))
  }

  const markDomestic = async () => {
    const reason = await prompt.open({ type: BatchPromptType.MarkDomestic })
    if (!reason) return
    // The reason is kept as an ordinary comment, so it appears among the notes.
    const note = `Marked for Domestic Sale: ${reason}`
    // Downgrade and comment are recorded together, and the comment is posted just if the downgrade
    // succeeds.
    guard.submit(batch =>
      recordTogether(on =>
        on(batch)
          .downgrade()
          .andThen(() => on(batch).postComment(BatchCommentId.generate(), note)),
      ),
    )
  }

  return {
    panel: {
      notes,
      onAddNote: () => void addNote(),
      onViewAll: () => void allNotes.open({ notes }),
    },
    markDomestic: () => void markDomestic(),
    controllers: { prompt, allNotes },
  }
}
