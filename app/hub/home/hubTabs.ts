/*
 * Defines the tabs of the hub's home in one place: their keys, titles, icons and scenes. The home
 * screen takes scene and heading from here and the tab bar takes icon and title, so both follow a
 * change to this table.
 */
import type { ComponentType } from 'react'
import type { TextKey } from '@/app/core/texts'
import { HubBatchesHomeScreen } from '@/app/hub/batches/home/HubBatchesHomeScreen'
import { HubBarrelsHomeScreen } from '@/app/hub/intake/barrels-home/HubBarrelsHomeScreen'
import { HubStorageHomeScreen } from '@/app/hub/storage/HubStorageHomeScreen'
import { HubShipmentsHomeScreen } from '@/app/hub/storage/shipments-home/HubShipmentsHomeScreen'
import { BottomTabBarrelIcon, BottomTabBatchIcon, BottomTabShipmentIcon, BottomTabStorageIcon } from '@/app/kit/icons'
import type { IconProps } from '@/app/kit/icons/Drawing'

type HubTab = {
  title: TextKey
  Icon: ComponentType<IconProps>
  Scene: ComponentType
  /** Only the tab bar names it. */
  isUntitled?: boolean
}

/**
 * The order here is the order in the bar. The const assertion keeps the literal names, without
 * which the key type below would be any string.
 */
export const hubTabKeys = ['barrels', 'batches', 'storage', 'shipments'] as const
/**
 * Derived from the list, so a key added there is a compile error until the table of tabs has an
 * entry for it.
 */
export type HubTabKey = (typeof hubTabKeys)[number]

/** The four kinds of work at the hub, from the barrel that comes in to the shipment that leaves. */
export const hubTabs: Record<HubTabKey, HubTab> = {
  barrels: { title: 'hub.barrelsTitle', Icon: BottomTabBarrelIcon, Scene: HubBarrelsHomeScreen },
  batches: { title: 'hub.batchesTitle', Icon: BottomTabBatchIcon, Scene: HubBatchesHomeScreen },
  storage: {
    title: 'hub.storageTitle',
    Icon: BottomTabStorageIcon,
    Scene: HubStorageHomeScreen,
    isUntitled: true,
  },
  shipments: {
    title: 'hub.shipmentTitle',
    Icon: BottomTabShipmentIcon,
    Scene: HubShipmentsHomeScreen,
    isUntitled: true,
  },
}
