/*
 * Gathers what the farmer package offers to others, and ties the entity name to the Farmer class
 * in the entity manager.
 */
import { entityManager } from '@/domain/kernel'
import { Farmer } from './Farmer'
import { E_FARMER } from './vocabulary'

export * from './errors'
export * from './Farmer'
export * from './FullName'
export * from './NationalId'
export * from './payloads'
export type { FarmerPaymentMethod } from './paymentMethod'
export * from './vocabulary'

export function registerFarmerPackage(): void {
  entityManager.register(E_FARMER, Farmer)
}
