/*
 * Names the values a farmer's type, status, gender, payment method and file type can take. Each
 * list is the source of its union type, where one is declared, so a value added to the list widens
 * the type as well.
 */
import { EntityId, FullEntityId } from '@/domain/kernel'

export const E_FARMER = 'Farmer'
export type FarmerId = EntityId
/**
 * Shares its name with the type above: one is used in annotations, the other at run time.
 */
export const FarmerId = EntityId()
export const FullFarmerId = FullEntityId(E_FARMER)

/** Grows cocoa. */
export const FARMER_TYPE_FARMER = 'farmer'
/** Acts for a registered grower. */
export const FARMER_TYPE_REPRESENTATIVE = 'representative'
/**
 * The constant tuple keeps the literal values, which the registration schemas need to build their
 * enums.
 */
export const FarmerTypes = [FARMER_TYPE_FARMER, FARMER_TYPE_REPRESENTATIVE] as const
export type FarmerType = (typeof FarmerTypes)[number]

export const FARMER_STATUS_PENDING = 'Pending'
export const FARMER_STATUS_ACTIVE = 'Active'
export const FARMER_STATUS_INACTIVE = 'Inactive'
export const FARMER_STATUS_BLOCKED = 'Blocked'
export const FarmerStatuses = [
  FARMER_STATUS_PENDING,
  FARMER_STATUS_ACTIVE,
  FARMER_STATUS_INACTIVE,
  FARMER_STATUS_BLOCKED,
] as const
export type FarmerStatus = (typeof FarmerStatuses)[number]

export const FARMER_GENDER_M = 'M'
export const FARMER_GENDER_F = 'F'
export const FarmerGenders = [FARMER_GENDER_M, FARMER_GENDER_F] as const
export type FarmerGender = (typeof FarmerGenders)[number]

/** Mobile money. */
export const FARMER_PAYMENT_METHOD_NAME_MOMO = 'momo'
export const FarmerPaymentMethodNames = [FARMER_PAYMENT_METHOD_NAME_MOMO] as const
export type FarmerPaymentMethodName = (typeof FarmerPaymentMethodNames)[number]

export const FARMER_FILE_TYPE_FARMER_PHOTO = 'FarmerPhoto'
export const FarmerFileTypes = [FARMER_FILE_TYPE_FARMER_PHOTO] as const
