/*
 * Builds and confirms the way a grower is paid. A change makes a whole new FarmerPaymentMethod
 * from the payload, and a confirmation makes a stamped copy of the current one; the caller assigns
 * the result to the farmer.
 */
import {
  type CDateTime,
  combine,
  ensureThat,
  err,
  ifDefined,
  ok,
  type PhoneNumber,
  phoneNumber,
  type Result,
  RuntimeError,
} from '@/domain/kernel'
import { FullName } from './FullName'
import type { FarmerPaymentMethodChangedPayload } from './payloads'
import {
  FARMER_PAYMENT_METHOD_NAME_MOMO,
  FARMER_TYPE_FARMER,
  type FarmerPaymentMethodName,
  type FarmerType,
} from './vocabulary'

export interface FarmerPaymentMethod {
  method: FarmerPaymentMethodName
  credentials: { phoneNumber: PhoneNumber; accountHolderName?: FullName }
  /**
   * Activation depends on this time; while it is undefined the method counts as not confirmed.
   */
  confirmedAt?: CDateTime
}

/** What the rule reads of a farmer, or of one that is just being registered. */
interface Payee {
  type?: FarmerType
  phoneNumber?: PhoneNumber
  paymentMethod?: FarmerPaymentMethod
}

/** The payment method that a payload asks for; none for an empty payload. */
export function paymentMethod(
  farmer: Payee,
  input: FarmerPaymentMethodChangedPayload,
  time: CDateTime,
): Result<FarmerPaymentMethod | undefined> {
  if (farmer.type !== FARMER_TYPE_FARMER) {
    return err(new RuntimeError(`Farmer of type '${farmer.type}' cannot have a payment method`))
  }
  // Comes before the check for unsupported names, so that {} means removal and not an error.
  if (!input.method) return ok(undefined)
  if (input.method !== FARMER_PAYMENT_METHOD_NAME_MOMO) {
    return err(new RuntimeError(`Unsupported payment method: '${input.method}'`))
  }

  const account = input.phoneNumber === undefined ? momoPhoneNumberOf(farmer) : phoneNumber(input.phoneNumber)
  // With confirmed set, number and method get the same time. Without it the new method starts
  // unconfirmed, even if only the holder's name changed and the number keeps its earlier
  // confirmation.
  return combine(account, ifDefined(input.accountHolderName, FullName.construct)).map(
    ([phoneNumber, accountHolderName]) => ({
      method: FARMER_PAYMENT_METHOD_NAME_MOMO,
      credentials: { phoneNumber: input.confirmed ? phoneNumber.confirm(time) : phoneNumber, accountHolderName },
      confirmedAt: input.confirmed ? time : undefined,
    }),
  )
}

/** The number that is paid to now, with its confirmation; without one the farmer's own. */
function momoPhoneNumberOf({ paymentMethod, phoneNumber }: Payee): Result<PhoneNumber> {
  return ensureThat(paymentMethod?.credentials.phoneNumber ?? phoneNumber, RuntimeError, ['Farmer has no phone number'])
}

/**
 * Confirms the number and the method together, on a copy, so the current object is not changed.
 */
export function confirmedPaymentMethod(farmer: Payee, time: CDateTime): Result<FarmerPaymentMethod> {
  return ensureThat(farmer.paymentMethod, RuntimeError, ['Payment method is undefined']).map(method => ({
    ...method,
    credentials: { ...method.credentials, phoneNumber: method.credentials.phoneNumber.confirm(time) },
    confirmedAt: time,
  }))
}
