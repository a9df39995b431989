import type { Page } from 'playwright-core'
import type { Barrel, EntityHeader } from '@/domain'
import type { RunningServer } from '@/server'
import { clientOf } from '@/server/testing/Client'

export type KnownBarrel = Pick<
  Barrel,
  'id' | 'labelNumber' | 'location' | 'locationStatus' | 'contentsStatus' | 'rfidTagStatus' | 'entityVersion'
>

/** The barrels as the server has them now. */
export async function barrelsOf(server: RunningServer): Promise<KnownBarrel[]> {
  const { client, facilityPath } = await clientOf(server, 'operator')
  const { data } = (await client.post(`${facilityPath}/sync`, { seq: 0, events: [] })).body
  return data.flatMap((text: string) => {
    const [header = '', state = ''] = text.split('\n')
    const { entityType, entityId: id }: EntityHeader = JSON.parse(header)
    return entityType === 'Barrel' && state ? { id, ...JSON.parse(state) } : []
  })
}

/** What a driver may load: clean, whole and in the pickup zone. */
export const canBePickedUp = ({ locationStatus, contentsStatus, rfidTagStatus }: KnownBarrel) =>
  locationStatus === 'available' && contentsStatus === 'empty' && rfidTagStatus === 'OK'

/** Holds the handset to the lid of a barrel. */
export const tap = (page: Page, { id }: KnownBarrel) =>
  page.evaluate(barrelId => handset.nfc.tap(handset.nfc.tagOf({ type: 'B', payload: { barrelId } })), id)
