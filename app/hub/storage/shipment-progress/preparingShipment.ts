import { DomainError, err, ok, type ResultAsync } from '@/domain/kernel'
import { SHIPMENT_STATUS_PREPARING, Shipment, type ShipmentId } from '@/domain/processing'

/** The shipment as it is now. Fails when somebody has shipped or cancelled it. */
export const loadPreparingShipment = (id: ShipmentId): ResultAsync<Shipment> =>
  Shipment.loadById<Shipment>(id).andThen(shipment =>
    shipment.status === SHIPMENT_STATUS_PREPARING
      ? ok(shipment)
      : err(new DomainError(`The shipment is already ${shipment.status}`)),
  )
