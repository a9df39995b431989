import { type LoaderOptions, useLoader } from '@/app/frame/queries'
import { useEm } from '@/client'
import type { Total } from '@/domain/kernel'
import { JuteBag, Shipment, type ShipmentStatus } from '@/domain/processing'

/** A shipment, and what its bags add up to. */
export type ShipmentItem = { shipment: Shipment; juteBagsCount: number; totalWeightInGrams: number }

type ShipmentsOptions = LoaderOptions & { status: readonly ShipmentStatus[] }

/** The shipments that are as far as asked, newest first. */
export const useShipments = ({ status, ...options }: ShipmentsOptions) => {
  const em = useEm()

  // The totals are the store's work: the finished shipments of some years have thousands of bags.
  const findTotals = (shipments: readonly Shipment[]) =>
    em.totals(JuteBag, { by: 'shipmentId', of: 'totalWeightInGrams' }, { shipmentId: shipments.map(({ id }) => id) })

  return useLoader<readonly ShipmentItem[]>(options, {
    name: 'useShipments',
    initial: [],
    key: [status],
    read: () =>
      em.findMany(Shipment, { status, $orderBy: ['createdAt.datetime DESC'] }).andThen(shipments =>
        findTotals(shipments).map(totals =>
          shipments.map(shipment => {
            const { count: juteBagsCount, sum: totalWeightInGrams } = totals.get(shipment.id) ?? NOTHING
            return { shipment, juteBagsCount, totalWeightInGrams }
          }),
        ),
      ),
  })
}

const NOTHING: Total = { count: 0, sum: 0 }
