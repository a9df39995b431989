/*
 * Listeners note their names in one shared list, so its order shows whom each press reached and
 * where it stopped.
 */
import { expect, it } from 'vitest'
import { createBackPresses } from './backPresses'

it('gives a press to the highest level, there to the latest, until somebody takes it', () => {
  const heard: string[] = []
  const presses = createBackPresses()
  const listen = (name: string, level: number, takes = true) =>
    presses.register(() => {
      heard.push(name)
      return takes
    }, level)

  listen('screen', 0)
  const closeSheet = listen('sheet', 1)
  // Hears the press but declines it, so the press goes on to the sheet.
  listen('banner', 2, false)
  listen('screen drawn again', 0)

  expect(presses.press()).toBe(true)
  closeSheet()
  presses.press()
  expect(heard).toEqual(['banner', 'sheet', 'banner', 'screen drawn again'])
  expect(createBackPresses().press()).toBe(false)
})
