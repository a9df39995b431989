import type { ComponentType } from 'react'
import type { TextKey } from '@/app/core/texts'
import { HubStorageHomeScreen } from '@/app/hub/storage'
import { BottomTabBarrelIcon, BottomTabBatchIcon, BottomTabShipmentIcon, BottomTabStorageIcon } from '@/app/kit/icons'
import type { IconProps } from '@/app/kit/icons/Drawing'

type HubTab = { title: TextKey; Icon: ComponentType<IconProps>; Scene?: ComponentType }

export const hubTabKeys = ['barrels', 'batches', 'storage', 'shipments'] as const
export type HubTabKey = (typeof hubTabKeys)[number]

/** The four kinds of work at the hub, from the barrel that comes in to the shipment that leaves. */
export const hubTabs: Record<HubTabKey, HubTab> = {
  barrels: { title: 'hub.barrelsTitle', Icon: BottomTabBarrelIcon },
  batches: { title: 'hub.batchesTitle', Icon: BottomTabBatchIcon },
  storage: { title: 'hub.storageTitle', Icon: BottomTabStorageIcon, Scene: HubStorageHomeScreen },
  shipments: { title: 'hub.shipmentTitle', Icon: BottomTabShipmentIcon },
}
