/*
 * Renders three toggle buttons and drives them by keyboard alone, from whatever element has the
 * focus at that moment. Moving the focus and choosing are checked apart.
 */
import { cleanup, fireEvent, render, screen } from '@testing-library/react'
import { afterEach, expect, it, vi } from 'vitest'
import { Surroundings } from '../testing/Surroundings'
import { ToggleButtons } from './ToggleButtons'

afterEach(cleanup)

it('walks through choices with the arrow keys, past one that is empty, and chooses with the space key', () => {
  const onSelect = vi.fn()
  const buttons = [
    { label: 'Empty', value: 'empty', count: 3 },
    { label: 'Filled', value: 'filled', count: 0 },
    { label: 'Dirty', value: 'dirty', count: 1 },
  ]
  render(
    <Surroundings>
      <ToggleButtons buttons={buttons} onSelect={onSelect} />
    </Surroundings>,
  )
  const choice = (name: RegExp) => screen.getByRole('radio', { name })
  const press = (key: string) => fireEvent.keyDown(document.activeElement ?? document.body, { key })
  choice(/Empty/).focus()
  // Filled has a count of 0 and is passed over, so two stops remain. ArrowDown from Dirty gives (1
  // + 1) % 2 = 0, the first; ArrowLeft from Empty gives -1, which at() reads as the last.
  for (const [key, next] of [
    ['ArrowRight', /Dirty/],
    ['ArrowDown', /Empty/],
    ['ArrowLeft', /Dirty/],
  ] as const) {
    press(key)
    expect(document.activeElement).toBe(choice(next))
  }
  expect(onSelect).not.toHaveBeenCalled()
  press(' ')
  expect(onSelect).toHaveBeenCalledExactlyOnceWith('dirty')
})
