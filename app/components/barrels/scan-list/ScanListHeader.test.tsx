/*
 * Renders the header with tag reading switched off and checks that the notice about the browser
 * displaces the caller's hint.
 */
import { render, screen } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { Surroundings } from '@/app/kit/testing/Surroundings'
import { ScanListHeader } from './ScanListHeader'

// Vitest hoists this call above the imports, so the header already loads the mocked flag.
vi.mock('@/app/platform/nfc', () => ({ canReadTags: false }))

it('asks for no tag where the browser has no reader for it', () => {
  render(<ScanListHeader hint="Place your phone over the tag" />, { wrapper: Surroundings })
  expect(screen.getByRole('status').textContent).toMatch(/This browser can’t read tags/)
  expect(screen.queryByText('Place your phone over the tag')).toBeNull()
})
