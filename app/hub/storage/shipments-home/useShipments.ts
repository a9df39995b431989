import { type LoaderOptions, useLoader } from '@/app/frame/queries'
import { useEm } from '@/client'
import type { Total } from '@/domain/kernel'
import {
  JuteBag,
  SHIPMENT_STATUS_CANCELLED,
  SHIPMENT_STATUS_PREPARING,
  SHIPMENT_STATUS_SHIPPED,
  Shipment,
} from '@/domain/processing'

/** A shipment, and what its bags add up to. */
export type ShipmentItem = { shipment: Shipment; juteBagsCount: number; totalWeightInGrams: number }

type ShipmentsOptions = LoaderOptions & { isPreparing: boolean }

/** The shipments in preparation, or those that have ended, newest first. */
export const useShipments = ({ isPreparing, ...options }: ShipmentsOptions) => {
  const em = useEm()
  const status = [SHIPMENT_STATUS_CANCELLED, isPreparing ? SHIPMENT_STATUS_PREPARING : SHIPMENT_STATUS_SHIPPED] as const

  // The totals are the store's work: the finished shipments of some years have thousands of bags.
  const findTotals = (shipments: readonly Shipment[]) =>
    em.totals(JuteBag, { by: 'shipmentId', of: 'totalWeightInGrams' }, { shipmentId: shipments.map(({ id }) => id) })

  return useLoader<readonly ShipmentItem[]>(options, {
    name: 'useShipments',
    initial: [],
    key: [isPreparing],
    read: () =>
      em.findMany(Shipment, { status, $orderBy: ['createdAt.datetime DESC'] }).andThen(shipments =>
        findTotals(shipments).map(totals =>
          shipments
            .map(shipment => {
              const { count: juteBagsCount, sum: totalWeightInGrams } = totals.get(shipment.id) ?? NOTHING
              return { shipment, juteBagsCount, totalWeightInGrams }
            })
            .filter(({ shipment, juteBagsCount }) => shipment.isPreparingWith(juteBagsCount) === isPreparing),
        ),
      ),
  })
}

const NOTHING: Total = { count: 0, sum: 0 }
