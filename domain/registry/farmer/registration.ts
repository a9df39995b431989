/*
 * Fills a new farmer from its registration payload in two steps: buildValues turns the raw values
 * into domain values, and only when that succeeds does applyRegistration assign them. The farmer
 * starts out pending, whatever the payload holds.
 */
import {
  type CDateTime,
  combine,
  dateTimeFromISO,
  err,
  ifDefined,
  ok,
  phoneNumber,
  type Result,
  RFID_TAG_STATUS_OK,
  RFID_TAG_STATUS_PENDING,
} from '@/domain/kernel'
import type { Farmer } from './Farmer'
import { FullName } from './FullName'
import { NationalId } from './NationalId'
import type { FarmerRegisteredPayload } from './payloads'
import { paymentMethod } from './paymentMethod'
import { FARMER_STATUS_PENDING, FARMER_TYPE_FARMER, FARMER_TYPE_REPRESENTATIVE } from './vocabulary'

/** What a new farmer is given; a payload that holds one wrong value changes nothing. */
export function applyRegistration(farmer: Farmer, payload: FarmerRegisteredPayload, time: CDateTime): Result<void> {
  const built = buildValues(payload, time)
  if (built.isErr()) return err(built.error)
  const [name, phoneNumber, nationalId, birthDate, paymentMethod] = built.value

  farmer.type = payload.type
  // Reads the type from the payload, which also tells the compiler that representativeOf exists.
  farmer.representativeOfFarmerId = payload.type === FARMER_TYPE_REPRESENTATIVE ? payload.representativeOf : undefined
  farmer.regionId = payload.regionId
  farmer.name = name
  farmer.phoneNumber = phoneNumber
  farmer.nationalId = nationalId
  farmer.birthDate = birthDate
  farmer.gender = payload.gender
  farmer.paymentMethod = paymentMethod
  farmer.notes = payload.notes ?? ''
  farmer.rfidTagStatus = payload.isRfidTagReady ? RFID_TAG_STATUS_OK : RFID_TAG_STATUS_PENDING
  farmer.status = FARMER_STATUS_PENDING
  return ok()
}

/**
 * The phone result is used twice, as the farmer's number and as the default for payment, so a
 * wrong number fails both. A representative gets no payment method here, because paymentMethod()
 * would return an error for that type.
 */
function buildValues(payload: FarmerRegisteredPayload, time: CDateTime) {
  const phone = phoneNumber(payload.phoneNumber)
  // Paid by mobile money without a number of its own, the farmer is paid on the number registered here.
  const payment = phone.andThen(phoneNumber =>
    payload.type === FARMER_TYPE_FARMER && payload.paymentMethod
      ? paymentMethod({ type: payload.type, phoneNumber }, payload.paymentMethod, time)
      : ok(undefined),
  )
  // The order must match the destructuring in applyRegistration, which picks the values by
  // position.
  return combine(
    FullName.construct(payload.name),
    phone,
    ifDefined(payload.nationalId, NationalId.fromString),
    ifDefined(payload.birthDate, dateTimeFromISO),
    payment,
  )
}
