/*
 * Checks what NotesPanel shows for different numbers of notes, and where AllNotesDialog puts its
 * stage headings. Both work on notes from notesOf, which makes one for each stage given and
 * numbers their texts from 1.
 */
import { cleanup, fireEvent, render, screen } from '@testing-library/react'
import { afterEach, expect, it, vi } from 'vitest'
import { AroundSheets } from '@/app/kit/testing/AroundSheets'
import { openSheet } from '@/app/kit/testing/openSheet'
import { CDateTime } from '@/domain/kernel'
import type { BatchLocationType } from '@/domain/processing'
import { AllNotesDialog } from './AllNotesDialog'
import { NotesPanel } from './NotesPanel'

afterEach(cleanup)

const notesOf = (...types: BatchLocationType[]) =>
  types.map((locationType, index) => ({
    id: String(index),
    text: `Note ${index + 1}`,
    postedAt: CDateTime.fromISO('2025-03-07T09:05:00'),
    authorName: 'Amina',
    locationType,
  }))

// A single note gets no link to the others, since the panel already shows it. With three, only the
// first is shown and the link counts them all.
it.each([
  [0, []],
  [1, ['Note 1']],
  [3, ['Note 1', 'View all notes (3)']],
])('shows the newest of %i notes, and the way to the others', (count, texts) => {
  const notes = notesOf('bagging', 'bagging', 'tumbler').slice(0, count)
  render(<NotesPanel notes={notes} onViewAll={vi.fn()} />, { wrapper: AroundSheets })
  // No onAddNote is passed, so the pattern also looks for "Add" to prove that the button stays
  // away.
  expect(screen.queryAllByText(/^Note \d|^View|^Add/).map(text => text.textContent)).toEqual(texts)
})

it('names a stage wherever another one begins', async () => {
  const answer = openSheet(AllNotesDialog, {
    notes: notesOf('bagging', 'bagging', 'drying-table', 'tumbler', 'bagging'),
  })
  const headings = await screen.findAllByRole('heading')
  // The sheet's own title is a heading too. The two neighbouring bagging notes share one, and the
  // last bagging note gets another.
  expect(headings.map(heading => heading.textContent)).toEqual([
    'All notes',
    'Bagging',
    'Drying',
    'In Fermentation',
    'Bagging',
  ])
  fireEvent.click(screen.getByRole('button', { name: 'Back' }))
  expect(await answer).toBeUndefined()
})
