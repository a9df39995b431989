/*
 * Makes shipments known to the entity manager and gathers what other packages may import.
 */
import { entityManager } from '@/domain/kernel'
import { ShipmentArchiver } from '../archiving/ShipmentArchiver'
import { Shipment } from './Shipment'
import { E_SHIPMENT } from './vocabulary'

export * from './errors'
export * from './payloads'
export * from './Shipment'
export * from './vocabulary'

export function registerShipmentPackage({ registerArchiver = false } = {}) {
  entityManager.register(E_SHIPMENT, Shipment)
  // Archiving is opt-in: a call without arguments registers the entity alone.
  if (registerArchiver) entityManager.registerArchiver(new ShipmentArchiver())
}
