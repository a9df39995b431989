/*
 * Mounts the tumbler hook and holds simulated tags to it, with equipment registered through the
 * domain classes. First come taps that must be filtered, then one whose lookup is still running
 * when the screen restarts. Both parts share one mounted hook and the same mocks, so the count of
 * onScanned calls in the second part includes the tap from the first.
 */
import { renderHook, waitFor } from '@testing-library/react'
import { beforeAll, expect, it, vi } from 'vitest'
import { startClient } from '@/app/frame/guard/testing/startClient'
import { Surroundings } from '@/app/kit/testing/Surroundings'
import { simulatedNfc } from '@/app/platform/simulated/nfc'
import { tagOf } from '@/app/platform/simulated/tagOf'
import { err, ok, ResultAsync, RuntimeError } from '@/domain/kernel'
import { DryingTable, DryingTableId, Tumbler, TumblerId } from '@/domain/processing'
import { useTumblerScan } from './useEquipmentScan'

beforeAll(() => startClient('hub-supervisor'))

/**
 * Goes on across calls so that the labels differ: 01, 02, 03.
 */
let registered = 0
const registerTumbler = async () => {
  const labelNumber = String(++registered).padStart(2, '0')
  const [tumbler] = await Tumbler.register(TumblerId.generate(), { labelNumber, volumeInLitres: 900 })._unwrapOrThrow()
  return tumbler
}
const tap = ({ id }: Tumbler) => simulatedNfc.tap(tagOf({ type: 'T', payload: { tumblerId: id } }))

it('hands over the tumblers that were read and may be used, and passes over everything else', async () => {
  const [good, refused, late] = [await registerTumbler(), await registerTumbler(), await registerTumbler()]
  const [table] = await DryingTable.register(DryingTableId.generate(), {
    labelNumber: '01',
    greenhouseNumber: 1,
  })._unwrapOrThrow()
  const onScanned = vi.fn()
  const onRejected = vi.fn()
  const inUse = new RuntimeError('In use')
  const { rerender } = renderHook(
    ({ startStopTrigger }) =>
      useTumblerScan({
        startStopTrigger,
        accept: tumbler => (tumbler.id === refused.id ? err(inUse) : ok()),
        onScanned,
        onRejected,
      }),
    { wrapper: Surroundings, initialProps: { startStopTrigger: true } },
  )

  // Neither this tag nor the next one reaches a callback: this one fails in idOf for its type, the
  // next in load for its unregistered id. The exact call counts below would show it otherwise.
  await simulatedNfc.tap(tagOf({ type: 'D', payload: { dryingTableId: table.id } }))
  await simulatedNfc.tap(tagOf({ type: 'T', payload: { tumblerId: TumblerId.generate() } }))
  await tap(refused)
  await tap(good)
  await waitFor(() => expect(onScanned).toHaveBeenCalledExactlyOnceWith(good))
  expect(onRejected).toHaveBeenCalledExactlyOnceWith(refused, inUse)

  // The screen goes on while the handset still looks the tumbler up.
  let endLookup = (_: Tumbler) => {}
  const lookup = new Promise<Tumbler>(resolve => {
    endLookup = resolve
  })
  // Only the next lookup hangs; the later one for the good tumbler goes to the real loadById
  // again.
  const load = vi.spyOn(Tumbler, 'loadById').mockReturnValueOnce(ResultAsync.fromSafePromise(lookup))
  await tap(late)
  await waitFor(() => expect(load).toHaveBeenCalled())
  // Stop and start each raise the visit, so the tumbler found afterwards belongs to an old one and
  // is turned into undefined.
  rerender({ startStopTrigger: false })
  rerender({ startStopTrigger: true })
  endLookup(late)
  await tap(good)
  await waitFor(() => expect(onScanned).toHaveBeenCalledTimes(2))
  expect(onScanned).not.toHaveBeenCalledWith(late)
})
