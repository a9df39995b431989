/*
 * Runs the reader against a fake handset on fake timers and collects questions, reports and
 * callbacks as strings in one list. Comparing the whole list checks the order and also that
 * nothing further was told. Handset, platform and list are made anew before each test, and readers
 * opened within a test share them, so two screens compete for the same handset.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { inTurns } from '@/app/platform/nfcInTurns'
import type { NfcContact, NfcPlatform, NfcTag } from '@/app/platform/nfcPlatform'
import { createNfcReader, type ReaderSurroundings } from './nfcReader'
import { NfcDisabledError, NfcTimeoutError } from './vocabulary'

/** A handset whose reader can be asked by one screen at a time, as it is in life. */
class Handset implements NfcPlatform {
  isSwitchedOn = true
  settingsOpen = true
  written: string[] = []
  /**
   * Set only while a wait is open; a tap that finds it undefined goes unread.
   */
  private take: ((contact: NfcContact) => void) | undefined

  isOn = async () => this.isSwitchedOn
  openSettings = async () => this.settingsOpen
  waitForTag = (signal: AbortSignal) =>
    new Promise<NfcContact | null>((resolve, reject) => {
      if (this.take) reject(new Error('Another screen has the reader'))
      const end = (contact: NfcContact | null) => {
        this.take = undefined
        resolve(contact)
      }
      this.take = end
      // An abort ends the wait with null and not with an error; the reader itself turns that into
      // a timeout when its own limit caused it.
      signal.addEventListener('abort', () => end(null))
    })

  async tap(id: string, { isBroken = false } = {}) {
    // Lets pending promises settle, so that a wait that was just asked for is open before the tag
    // arrives.
    await vi.advanceTimersByTimeAsync(0)
    // Has to be noted before the contact is handed over, because that clears the field.
    const isTaken = this.take !== undefined
    this.take?.({
      read: async () => {
        if (isBroken) throw new Error('Tag was lost')
        return { id }
      },
      writeText: async text => void this.written.push(`${id}: ${text}`),
      release: async () => {},
    })
    await vi.advanceTimersByTimeAsync(0)
    return isTaken
  }
}

let handset: Handset
let platform: NfcPlatform
let seen: string[]
/**
 * Answers to the settings question, used up from the front. With none left the person declines.
 */
const answers: boolean[] = []

const openReader = (options: Partial<ReaderSurroundings> = {}) =>
  createNfcReader({
    platform,
    askForSettings: async () => {
      seen.push('asked')
      return answers.shift() ?? false
    },
    showStatus: () => {},
    report: error => seen.push(`reported ${(error as Error).message}`),
    log: () => {},
    allowsNoNfc: false,
    ...options,
  })

const reading = (name = '') => ({
  options: { multipleScan: true },
  onSuccess: async ({ id }: NfcTag) => void seen.push(`${name}${id}`),
  onError: (error: Error) => seen.push(`error ${error.message}`),
  onNfcDisabled: () => seen.push('disabled'),
})

beforeEach(() => {
  vi.useFakeTimers()
  handset = new Handset()
  platform = inTurns(handset)
  seen = []
  // Emptied in place, since the constant array is shared by all tests and a leftover answer would
  // reach the next one.
  answers.length = 0
})
afterEach(() => void vi.useRealTimers())

it('reads tag after tag until it is stopped, and a bad one does not end it', async () => {
  const reader = openReader()
  const run = reader.startReader(reading())
  await handset.tap('a')
  await handset.tap('b', { isBroken: true })
  // A continuous run waits without a limit, so a minute without a tag, six times the limit of a
  // single read, does not end it.
  await vi.advanceTimersByTimeAsync(60_000)
  await handset.tap('c')
  await reader.stopReader()
  expect(await handset.tap('d')).toBe(false)
  await run
  // The broken tag is reported but does not reach onError, which is kept for refusals and for
  // failures that end the run.
  expect(seen).toEqual(['a', 'reported Tag was lost', 'c'])
})

it('reads on after refusals, and tells of the first one only', async () => {
  const reader = openReader()
  const refuse = vi.spyOn(platform, 'waitForTag').mockRejectedValue(new Error('Busy'))
  void reader.startReader(reading())
  // Attempts come a second apart, at 0, 1000 and 2000 ms, so three are refused by now. The one at
  // 3000 ms falls into the next step and meets the restored platform.
  await vi.advanceTimersByTimeAsync(2_500)
  refuse.mockRestore()
  await vi.advanceTimersByTimeAsync(1_000)
  await handset.tap('a')
  expect(seen).toEqual(['reported Busy', 'error Busy', 'a'])
})

it('gives the reader to the next screen, though the one before closes only afterwards', async () => {
  const first = openReader()
  const second = openReader()
  void first.startReader(reading('first '))
  await handset.tap('a')
  void second.startReader(reading('second '))
  await first.stopReader()
  await handset.tap('b')
  // Each reader aborts only its own waits, so closing the first screen once more leaves the wait
  // of the second one open.
  await first.stopReader()
  await handset.tap('c')
  expect(seen).toEqual(['first a', 'second b', 'second c'])
})

it('asks for no further tag while a person still answers to the last one', async () => {
  let answer = () => {}
  const reader = openReader()
  const onSuccess = ({ id }: NfcTag) => {
    seen.push(String(id))
    return new Promise<void>(resolve => {
      answer = resolve
    })
  }
  void reader.startReader({ ...reading(), onSuccess })
  await handset.tap('a')
  expect(await handset.tap('missed')).toBe(false)
  answer()
  await handset.tap('b')
  await reader.stopReader()
  // The answer lets the loop go on to its condition, which is false after the stop, so no new wait
  // is opened.
  answer()
  expect(await handset.tap('after the stop')).toBe(false)
  expect(seen).toEqual(['a', 'b'])
})

// The columns are the answers given, whether NFC is on afterwards, with undefined for settings
// that do not open, and the expected entries. Staying off leads to a second question after the
// pause, while settings that do not open end the run at once.
it.each([
  ['is switched on in the settings', [true], true, ['asked', 'a']],
  ['stays off', [true, false], false, ['asked', 'asked', 'disabled']],
  ['has settings that cannot be opened', [true], undefined, ['asked', 'disabled']],
])('asks to switch NFC on: it %s', async (_, given, isOnAfterwards, expected) => {
  handset.isSwitchedOn = false
  handset.settingsOpen = isOnAfterwards !== undefined
  answers.push(...given)
  void openReader().startReader(reading())
  // The first look at NFC must find it off, so the switch is turned only after the question was
  // asked.
  await vi.advanceTimersByTimeAsync(1)
  handset.isSwitchedOn = isOnAfterwards ?? false
  await vi.advanceTimersByTimeAsync(5_000)
  await handset.tap('a')
  expect(seen).toEqual(expected)
})

it('asks nobody who has left the screen meanwhile', async () => {
  handset.isSwitchedOn = false
  answers.push(true)
  const reader = openReader()
  void reader.startReader(reading())
  await vi.advanceTimersByTimeAsync(1)
  await reader.stopReader()
  // The pause for the settings runs out in this time. NFC is still off then, but the run is no
  // longer live, so it ends without a second question or a call of onNfcDisabled.
  await vi.advanceTimersByTimeAsync(60_000)
  expect(seen).toEqual(['asked'])
})

it('reads one tag, or says why there is none', async () => {
  const reader = openReader()
  const read = (options?: Parameters<typeof reader.readTag>[0]) =>
    reader.readTag(options).catch((error: Error) => error)

  const found = read()
  await handset.tap('a')
  expect(await found).toEqual({ id: 'a' })

  // Zero counts as no limit given, so the default of 10,000 ms applies.
  const late = read({ options: { timeout: 0 } })
  await vi.advanceTimersByTimeAsync(10_000)
  expect(await late).toEqual(new NfcTimeoutError('NFC timeout'))

  const stopped = read()
  await vi.advanceTimersByTimeAsync(1)
  await reader.stopReader()
  expect(await stopped).toBeNull()

  handset.isSwitchedOn = false
  expect(await read()).toEqual(new NfcDisabledError('NFC disabled'))
  // The timeout and the stop leave no entry; the one question comes from the last read, which
  // found no answer waiting.
  expect(seen).toEqual(['asked'])
})

it('writes only on the tag that the text was made for', async () => {
  const reader = openReader()
  // The uid covers the first four bytes of the id, so the fifth byte, d4, plays no part in the
  // comparison. The second tag differs in its fourth byte, c4 for c3, and is refused before
  // anything is written.
  const write = reader.writeTag('text', { uid: 0x04a1b2c3 })
  await handset.tap('04 a1 b2 c3 d4')
  expect(await write).toBe(true)

  const another = reader.writeTag('text', { uid: 0x04a1b2c3 })
  await handset.tap('04 a1 b2 c4')
  expect(await another).toBe(false)
  expect(handset.written).toEqual(['04 a1 b2 c3 d4: text'])
  expect(seen).toEqual(['reported This is another tag'])
})
