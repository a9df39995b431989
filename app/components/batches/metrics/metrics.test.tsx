/*
 * Opens the history dialog with five fixed measurements and checks the chips, the filtering and
 * the wording of the values. The expected texts are the type and the value run together, because
 * textContent joins neighbouring texts without a space.
 */
import { cleanup, fireEvent, screen } from '@testing-library/react'
import { afterEach, expect, it } from 'vitest'
import { openSheet } from '@/app/kit/testing/openSheet'
import { CDateTime } from '@/domain/kernel'
import type { BatchMetricItem } from '@/domain/processing'
import { MetricsHistoryDialog } from './MetricsHistoryDialog'

afterEach(cleanup)

/**
 * Each metric comes with the text its row should give. The moisture of 0 guards against a zero
 * being treated as a missing value.
 */
const measured: [BatchMetricItem, text: string][] = [
  [{ type: 'moisture', value: 12.5 }, 'Moisture12.5%'],
  [{ type: 'smell', value: 'mould' }, 'SmellMould'],
  [{ type: 'color', value: 'light-brown' }, 'ColorLight Brown'],
  [{ type: 'color', value: 'dark-brown-gray_gt1pct' }, 'ColorDark Brown + Gray >1%'],
  [{ type: 'moisture', value: 0 }, 'Moisture0%'],
]

const records = measured.map(([metric], index) => ({
  id: String(index),
  metric,
  location: { type: 'bagging' as const },
  recordedAt: CDateTime.fromISO('2025-03-07T09:05:00'),
  authorName: 'Amina',
}))

/**
 * Climbs two levels from each author's name to reach the text of the whole card, so a change in
 * the nesting of BatchRecordCard can break this helper.
 */
const shown = () => screen.queryAllByText('Amina').map(author => author.parentElement?.parentElement?.textContent)
const cardsOf = (...texts: string[]) => texts.map(text => `AminaMar 07, 09:05${text}`)

it('lists what was measured in the given order, all of it or one kind', async () => {
  // The sheet's answer plays no part here, so its promise is dropped.
  void openSheet(MetricsHistoryDialog, { records, initialFilter: 'moisture' })
  const chips = await screen.findAllByRole('radio')
  expect(chips.map(chip => chip.textContent)).toEqual(['All', 'Color', 'Smell', 'Moisture', 'Temperature'])
  expect(screen.getByRole('radio', { checked: true }).textContent).toBe('Moisture')
  expect(shown()).toEqual(cardsOf('Moisture12.5%', 'Moisture0%'))

  fireEvent.click(screen.getByRole('radio', { name: 'All' }))
  expect(shown()).toEqual(cardsOf(...measured.map(([, text]) => text)))
  // No temperature was measured, so the list ends up empty although the chip is still offered.
  fireEvent.click(screen.getByRole('radio', { name: 'Temperature' }))
  expect(shown()).toEqual([])
})
