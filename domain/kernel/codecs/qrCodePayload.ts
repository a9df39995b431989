/*
 * Describes what a QR code can carry, as a union told apart by `qrCodeType`. The constants serve
 * both as the tags of the union and as the entries of a list usable at run time, so comparing the
 * tag narrows a payload to its own fields.
 */
import type { EntityId } from '../values/entityId'
import type { Money } from '../values/money'

export const QR_CODE_PAYLOAD_TYPE_ENTITY_ID = 'entity-id'
export const QR_CODE_PAYLOAD_TYPE_RAW_LABEL_NUMBER = 'raw'
export const QR_CODE_PAYLOAD_TYPE_ENTITY_LABEL = 'entity-label'
export const QR_CODE_PAYLOAD_TYPE_GRN = 'grn'
export const QrCodePayloadTypes = [
  QR_CODE_PAYLOAD_TYPE_ENTITY_ID,
  QR_CODE_PAYLOAD_TYPE_RAW_LABEL_NUMBER,
  QR_CODE_PAYLOAD_TYPE_ENTITY_LABEL,
  QR_CODE_PAYLOAD_TYPE_GRN,
] as const

/**
 * Nothing ties this union to the list above: a new kind needs its constant, its list entry and its
 * member here.
 */
export type QrCodePayload =
  | { qrCodeType: typeof QR_CODE_PAYLOAD_TYPE_ENTITY_ID; entityType: string; entityId: EntityId }
  | { qrCodeType: typeof QR_CODE_PAYLOAD_TYPE_RAW_LABEL_NUMBER; labelNumber: string }
  | { qrCodeType: typeof QR_CODE_PAYLOAD_TYPE_ENTITY_LABEL; entityType: string; label: string }
  | QrCodeGrnPayload

/** A goods received note with its agreed price. */
export interface QrCodeGrnPayload {
  qrCodeType: typeof QR_CODE_PAYLOAD_TYPE_GRN
  grnId: EntityId
  pricePerDryKg: Money
}
