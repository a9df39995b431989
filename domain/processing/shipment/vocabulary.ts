/*
 * Holds the ids, limits, statuses and role sets that the shipment package shares. The status type
 * is derived from the status list, so the two can't drift apart.
 */
import {
  EntityId,
  FullEntityId,
  USER_ROLE_HUB_OPERATOR,
  USER_ROLE_HUB_SUPERVISOR,
  USER_ROLE_WAREHOUSE_OPERATOR,
  userRoles,
} from '@/domain/kernel'

export const E_SHIPMENT = 'Shipment'
export type ShipmentId = EntityId
export const ShipmentId = EntityId()
export const FullShipmentId = FullEntityId(E_SHIPMENT)

// Without the blanks around the text.
export const SHIPMENT_TITLE_MAX_LENGTH = 50
export const SHIPMENT_NOTES_MAX_LENGTH = 1000

export const SHIPMENT_STATUS_PREPARING = 'preparing'
export const SHIPMENT_STATUS_SHIPPED = 'shipped'
export const SHIPMENT_STATUS_CANCELLED = 'cancelled'
/**
 * As const keeps the literal values; without it ShipmentStatus would widen to string.
 */
export const ShipmentStatuses = [SHIPMENT_STATUS_PREPARING, SHIPMENT_STATUS_SHIPPED, SHIPMENT_STATUS_CANCELLED] as const
export type ShipmentStatus = (typeof ShipmentStatuses)[number]

export const ShipmentHubUserRoles = userRoles(USER_ROLE_HUB_OPERATOR, USER_ROLE_HUB_SUPERVISOR)
export const ShipmentManagementUserRoles = userRoles(USER_ROLE_WAREHOUSE_OPERATOR, USER_ROLE_HUB_SUPERVISOR)
/**
 * Joins the two sets, which overlap in the hub supervisor.
 */
export const ShipmentHubAndManagementUserRoles = userRoles(ShipmentHubUserRoles, ShipmentManagementUserRoles)
