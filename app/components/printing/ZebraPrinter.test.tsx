/*
 * Checks how the answers of the platform's printer module become device lists, and which
 * permissions are requested on the way. A spy replaces the module's answer for a single call,
 * while a simulated handset supplies the Android level and records the requests that the last test
 * reads.
 */
import { expect, it, vi } from 'vitest'
import { labelPrinter } from '@/app/platform/labelPrinter'
import { simulatedPermissions } from '@/app/platform/simulated/permissions'
import { ZebraPrinter } from './ZebraPrinter'

const address = '00:07:4D:5A:10:01'

it.each([
  [[{ address, name: 'Car' }], [{ address, name: 'Car' }]],
  [JSON.stringify([address]), [{ address, name: address }]],
  [{ paired: [{ id: address }, { name: 'Nowhere' }, null, ''] }, [{ address }]],
  [JSON.stringify({ paired: [address] }), [{ address, name: address }]],
  [{ found: [address] }, []],
  [undefined, []],
])('reads the devices of %j', async (answer, devices) => {
  // The spy holds for one call, so each row of the table sets its own answer.
  vi.spyOn(labelPrinter, 'pairedDevices').mockResolvedValueOnce(answer)
  expect((await ZebraPrinter.pairedDevices())._unwrapOrThrow()).toEqual(devices)
})

it('fails with a list that cannot be read', async () => {
  vi.spyOn(labelPrinter, 'pairedDevices').mockResolvedValueOnce('[')
  expect((await ZebraPrinter.pairedDevices()).isErr()).toBe(true)
})

it('asks for what each Android wants', async () => {
  const askedAt = async (androidApiLevel: number) => {
    simulatedPermissions.change({ androidApiLevel, asked: [] })
    await ZebraPrinter.pairedDevices()
    const forDevices = simulatedPermissions.current().asked
    await ZebraPrinter.scanDevices()
    // Both calls add to the same record, so what follows the requests of the first call belongs to
    // the scan.
    return [forDevices, simulatedPermissions.current().asked.slice(forDevices.length)]
  }
  const bluetooth = ['BLUETOOTH_CONNECT', 'BLUETOOTH_SCAN']
  expect(await askedAt(31)).toEqual([bluetooth, bluetooth])
  expect(await askedAt(30)).toEqual([[], ['ACCESS_FINE_LOCATION']])
})
