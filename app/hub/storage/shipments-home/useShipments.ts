import { type LoaderOptions, useLoader } from '@/app/frame/queries'
import { useEm } from '@/client'
import { combineAsync, ResultAsync } from '@/domain/kernel'
import { JuteBag, Shipment, type ShipmentStatus } from '@/domain/processing'

/** A shipment, and what its bags add up to. */
export type ShipmentItem = { shipment: Shipment; juteBagsCount: number; totalWeightInGrams: number }

type ShipmentsOptions = LoaderOptions & { status: readonly ShipmentStatus[] }

/** The shipments that are as far as asked, newest first. */
export const useShipments = ({ status, ...options }: ShipmentsOptions) => {
  const em = useEm()

  // The sums are the store's work: the finished shipments of some years have thousands of bags.
  const toItem = (shipment: Shipment): ResultAsync<ShipmentItem> => {
    const ofShipment = { shipmentId: shipment.id }
    return combineAsync(em.count(JuteBag, ofShipment), em.sum(JuteBag, 'totalWeightInGrams', ofShipment)).map(
      ([juteBagsCount, totalWeightInGrams]) => ({ shipment, juteBagsCount, totalWeightInGrams }),
    )
  }
  return useLoader<readonly ShipmentItem[]>(options, {
    name: 'useShipments',
    initial: [],
    key: [status],
    read: () =>
      em
        .findMany(Shipment, { status, $orderBy: ['createdAt.datetime DESC'] })
        .andThen(shipments => ResultAsync.combine(shipments.map(toItem))),
  })
}
