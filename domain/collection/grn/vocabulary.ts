/**
 * Names the payment statuses and derives their types from the lists, so that a status added to a
 * list also reaches its type.
 */
export const MAX_GRN_MANUAL_NUMBER_LENGTH = 16

/** No payment was begun. */
export const GRN_PAYMENT_STATUS_UNPAID = 'unpaid'
export const GRN_PAYMENT_STATUS_PENDING = 'pending'
export const GRN_PAYMENT_STATUS_SUCCESS = 'success'
export const GRN_PAYMENT_STATUS_FAILED = 'failed'

/** The statuses of a payment that was begun. */
export const GrnPaymentMethodStatuses = [
  GRN_PAYMENT_STATUS_PENDING,
  GRN_PAYMENT_STATUS_SUCCESS,
  GRN_PAYMENT_STATUS_FAILED,
] as const
/**
 * Unpaid stands apart because it is never stored in a payment: it is the answer when none exists.
 */
export const GrnPaymentStatuses = [...GrnPaymentMethodStatuses, GRN_PAYMENT_STATUS_UNPAID] as const
export type GrnPaymentMethodStatus = (typeof GrnPaymentMethodStatuses)[number]
export type GrnPaymentStatus = (typeof GrnPaymentStatuses)[number]
