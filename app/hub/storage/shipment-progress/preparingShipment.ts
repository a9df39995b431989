import { DomainError, err, ok, type ResultAsync } from '@/domain/kernel'
import { Shipment, type ShipmentId } from '@/domain/processing'

/** The shipment as it is now. Fails when somebody has shipped or cancelled it. */
export const loadPreparingShipment = (id: ShipmentId): ResultAsync<Shipment> =>
  Shipment.loadById<Shipment>(id).andThen(shipment =>
    shipment
      .getJuteBagsTotals()
      .andThen(({ count }) =>
        shipment.isPreparingWith(count)
          ? ok(shipment)
          : err(new DomainError(`The shipment is already ${shipment.status}`)),
      ),
  )
