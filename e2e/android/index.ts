import { inject } from 'vitest'
import { journey as base } from '../harness'
import { Phone } from './Phone'

export { expect } from 'vitest'

/**
 * A journey with the Android application. It gets a `phone` on which that was never opened, and with `newPhone` those of
 * other people.
 */
export const journey = base
  .extend('newPhone', async ({ server }, { onCleanup }) => {
    const phones: Phone[] = []
    onCleanup(() => {
      const errors = phones.flatMap(phone => phone.throwAway())
      if (errors.length > 0) throw new Error(`The application reported errors:\n${errors.join('\n')}`)
    })
    return () => {
      const phone = new Phone(inject('androidBundle'), server.address)
      phones.push(phone)
      return phone
    }
  })
  .extend('phone', ({ newPhone }) => newPhone())
