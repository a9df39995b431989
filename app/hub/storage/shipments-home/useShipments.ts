import { useSdkJuteBags } from '@/app/components/jute-bags'
import { type LoaderOptions, useLoader } from '@/app/frame/queries'
import { useEm } from '@/client'
import { JuteBagCollection, Shipment, type ShipmentStatus } from '@/domain/processing'

/** A shipment, and what its bags add up to. */
export type ShipmentItem = { shipment: Shipment; juteBagsCount: number; totalWeightInGrams: number }

type ShipmentsOptions = LoaderOptions & { status: readonly ShipmentStatus[] }

/** The shipments that are as far as asked, newest first. */
export const useShipments = ({ status, ...options }: ShipmentsOptions) => {
  const em = useEm()
  const { getJuteBags } = useSdkJuteBags()
  return useLoader<readonly ShipmentItem[]>(options, {
    name: 'useShipments',
    initial: [],
    key: [status],
    read: () =>
      em.findMany(Shipment, { status, $orderBy: ['createdAt.datetime DESC'] }).andThen(shipments =>
        // One query for the bags of all: the finished shipments of a season are many.
        getJuteBags({ shipmentId: shipments.map(({ id }) => id) }).map(juteBags => {
          const contents = new JuteBagCollection(juteBags).groupBy(({ shipmentId = '' }) => shipmentId)
          return shipments.map(shipment => ({
            shipment,
            juteBagsCount: contents[shipment.id]?.length ?? 0,
            totalWeightInGrams: contents[shipment.id]?.getTotalWeightInGrams() ?? 0,
          }))
        }),
      ),
  })
}
