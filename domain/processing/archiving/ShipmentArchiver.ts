/*
 * Checks that a shipment event is one of the two that finish a shipment, then has a
 * HarvestArchiver, made for this one call, do the work in the context of that shipment.
 */
import { type Archiver, type EntityEvent, errAsync, type ResultAsync, RuntimeError, type UserId } from '@/domain/kernel'
import type { Shipment } from '../shipment/Shipment'
import { E_SHIPMENT } from '../shipment/vocabulary'
import { HarvestArchiver } from './HarvestArchiver'

/** Retires what a finished shipment held. */
export class ShipmentArchiver implements Archiver<Shipment> {
  readonly entityType = E_SHIPMENT

  archive(shipment: Shipment, { which }: EntityEvent, systemUserId: UserId): ResultAsync<void> {
    // Any other event comes back as a failed result instead of a throw, before anything is
    // touched.
    if (which !== 'ShipmentShipped' && which !== 'ShipmentCancelled') {
      const message = `Shipment archiver: Unexpected event.which '${which}', entityID=${shipment.id}`
      return errAsync(new RuntimeError(message))
    }
    const archiver = new HarvestArchiver(shipment.getFullEntityIdContext(), systemUserId)
    return archiver.archiveByShipment(shipment).map(() => undefined)
  }
}
