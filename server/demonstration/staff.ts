/*
 * Holds the people and the place of the demonstration as plain constants. The helper colleague
 * builds the entries of staff, and their keys make up the type ColleagueName, so a new entry
 * widens that type by itself.
 */
import type { Position, UserRole } from '@/domain'

interface Colleague {
  email: string
  firstName: string
  lastName: string
  isWoman: boolean
  roles: UserRole[]
}

/** One colleague for each way into the application, and one whom it has nothing for. */
export const staff = {
  driver: colleague('driver', 'Samuel', 'Etoundi', false, 'driver'),
  agent: colleague('agent', 'Clarisse', 'Mbarga', true, 'field-agent'),
  operator: colleague('operator', 'Paul', 'Nkolo', false, 'hub-operator'),
  supervisor: colleague('supervisor', 'Jeanne', 'Atangana', true, 'hub-supervisor'),
  both: colleague('both', 'Didier', 'Fouda', false, 'driver', 'hub-operator'),
  accountant: colleague('accountant', 'Sylvie', 'Ndongo', true, 'accountant'),
  secondDriver: colleague('second-driver', 'Martin', 'Ebogo', false, 'driver'),
} satisfies Record<string, Colleague>

/**
 * Works because satisfies checks the entries but keeps their keys; with a Record annotation on
 * staff any string would pass.
 */
export type ColleagueName = keyof typeof staff

/**
 * Must stay a function declaration: staff calls it further up, where a const would not be
 * initialized yet.
 */
function colleague(mailbox: string, firstName: string, lastName: string, isWoman: boolean, ...roles: UserRole[]) {
  return { email: `${mailbox}@tapro.example`, firstName, lastName, isWoman, roles }
}

/**
 * Longitude first, then latitude.
 */
export const facilityPosition: Position = [11.5012, 3.5167]
export const facility = { codename: 'MBL', name: 'Mbalmayo', currency: 'XAF', geolocation: facilityPosition }
export const region = 'Centre'
export const otherRegions = ['Littoral', 'Sud']
