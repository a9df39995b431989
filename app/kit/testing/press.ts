import { fireEvent, screen, waitFor } from '@testing-library/react'
import { expect } from 'vitest'

/** Presses a control once it is there and takes it: some answers wait until their sheet has been up for a while. */
export const press = async (name: string | RegExp, role = 'button') => {
  const control = await screen.findByRole(role, { name })
  await waitFor(() => expect(control.getAttribute('aria-disabled')).toBeNull(), { timeout: 4_000 })
  // A button that looks ready takes a press only after the effects of that drawing.
  await new Promise(resolve => setTimeout(resolve))
  fireEvent.click(control)
}
