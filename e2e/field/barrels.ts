import type { Page } from 'playwright-core'
import type { Barrel } from '@/domain'
import type { RunningServer } from '@/server'
import { clientOf } from '@/server/testing/Client'
import { entitiesOf } from '../harness/entitiesOf'

export type KnownBarrel = Pick<
  Barrel,
  'id' | 'labelNumber' | 'location' | 'locationStatus' | 'contentsStatus' | 'rfidTagStatus' | 'entityVersion'
>

/** The barrels as the server has them now. */
export const barrelsOf = (server: RunningServer) => entitiesOf<KnownBarrel>(server, 'Barrel')

/** The barrels in somebody's car. */
export async function carOf(server: RunningServer, person: string) {
  const { session } = await clientOf(server, person)
  return (await barrelsOf(server)).filter(({ location }) => location.id === session.user.userId)
}

/** What a driver may load: clean, whole and in the pickup zone. */
export const canBePickedUp = ({ locationStatus, contentsStatus, rfidTagStatus }: KnownBarrel) =>
  locationStatus === 'available' && contentsStatus === 'empty' && rfidTagStatus === 'OK'

/** Holds the handset to the lid of a barrel. */
export const tap = (page: Page, { id }: KnownBarrel) =>
  page.evaluate(barrelId => handset.nfc.tap(handset.nfc.tagOf({ type: 'B', payload: { barrelId } })), id)
