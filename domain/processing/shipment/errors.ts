/*
 * Gives each broken shipment rule its own error class, so that callers can tell them apart by
 * class and not by message. The shared base adds the shipment id to the details of the error.
 */
import { DomainError } from '@/domain/kernel'
import type { ShipmentId } from './vocabulary'

/** A broken rule of one shipment. The message is for logs: screens say it in their own words. */
export class ShipmentDomainError extends DomainError {
  constructor(
    readonly shipmentId: ShipmentId,
    message: string,
    details?: object,
  ) {
    // The details are spread last, so a key named shipmentId in them would replace the id given
    // here.
    super(message, { shipmentId, ...details })
  }
}

export class ShipmentIsEmpty extends ShipmentDomainError {
  constructor(shipmentId: ShipmentId) {
    super(shipmentId, 'The shipment is empty')
  }
}

export class ShipmentIsNotEmpty extends ShipmentDomainError {
  constructor(shipmentId: ShipmentId) {
    super(shipmentId, 'The shipment is not empty')
  }
}

/**
 * Also raised when the bags are the same but their total weight has changed.
 */
export class ShipmentContentsChanged extends ShipmentDomainError {
  constructor(shipmentId: ShipmentId) {
    super(shipmentId, 'The shipment holds other jute bags than before')
  }
}

export class ShipmentCannotBeArchived extends ShipmentDomainError {
  constructor(shipmentId: ShipmentId, reason: string) {
    super(shipmentId, `Shipment cannot be archived: ${reason}`)
  }
}
