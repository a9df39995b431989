/*
 * Prepares one shipment and forty filled, sealed bags through the domain's own commands, then
 * returns two commands that undo each other. A caller adds first and then takes turns with the
 * two, so that each adding starts with the bags outside the shipment.
 */
import { addJuteBags } from '@/app/hub/storage/shipment-progress/addJuteBags'
import { loadPreparingShipment } from '@/app/hub/storage/shipment-progress/preparingShipment'
import { EntityId, entityManager, ResultAsync } from '@/domain/kernel'
import {
  JuteBag,
  JuteBagId,
  registerJuteBagPackage,
  registerShipmentPackage,
  Shipment,
  ShipmentId,
} from '@/domain/processing'

const COUNT = 40

/** Forty sealed bags, and the commands that put them into a shipment and out again. */
export async function fortyJuteBags() {
  registerJuteBagPackage()
  registerShipmentPackage()
  const grade = 'premium'
  const shipmentId = ShipmentId.generate()
  await Shipment.register(shipmentId, { grade, title: 'To the port' })._unwrapOrThrow()

  const juteBags: JuteBag[] = []
  while (juteBags.length < COUNT) {
    // Labels run from 000001 to 000040, so no two of these bags share one.
    const labelNumber = String(juteBags.length + 1).padStart(6, '0')
    const [juteBag] = await JuteBag.register(JuteBagId.generate(), { labelNumber })._unwrapOrThrow()
    const share = { juteBagHarvestId: EntityId().generate(), batchId: EntityId().generate(), weightInGrams: 50_000 }
    await juteBag.addContents({ ...share, grade })._unwrapOrThrow()
    // The total equals the weight of the single share added above.
    await juteBag.sealWithTotalWeightInGrams({ totalWeightInGrams: 50_000 })._unwrapOrThrow()
    juteBags.push(juteBag)
  }
  const ids = juteBags.map(({ id }) => id)
  const run = (command: () => ResultAsync<unknown>) => entityManager().do(command)._unwrapOrThrow()
  return {
    // Asks for the shipment on each call instead of keeping an object from the registration, so
    // loading it is part of the command and of its time.
    add: () => run(() => loadPreparingShipment(shipmentId).andThen(shipment => addJuteBags(shipment, ids))),
    takeOut: () =>
      run(() => ResultAsync.combine(juteBags.map(juteBag => juteBag.removeFromShipmentByShipmentId({ shipmentId })))),
  }
}
