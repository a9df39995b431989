import type { ComponentType } from 'react'
import type { TextKey } from '@/app/core/texts'
import { BottomTabBarrelIcon, BottomTabBatchIcon, BottomTabShipmentIcon, BottomTabStorageIcon } from '@/app/kit/icons'
import type { IconProps } from '@/app/kit/icons/Drawing'

type HubTab = { title: TextKey; Icon: ComponentType<IconProps> }

/** The four kinds of work at the hub, from the barrel that comes in to the shipment that leaves. */
export const hubTabs = {
  barrels: { title: 'hub.barrelsTitle', Icon: BottomTabBarrelIcon },
  batches: { title: 'hub.batchesTitle', Icon: BottomTabBatchIcon },
  storage: { title: 'hub.storageTitle', Icon: BottomTabStorageIcon },
  shipments: { title: 'hub.shipmentTitle', Icon: BottomTabShipmentIcon },
} satisfies Record<string, HubTab>

export type HubTabKey = keyof typeof hubTabs
export const hubTabKeys = Object.keys(hubTabs) as HubTabKey[]
