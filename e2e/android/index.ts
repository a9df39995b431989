import { inject } from 'vitest'
import { journey as base } from '../harness'
import { Phone } from './Phone'

export { expect } from 'vitest'

/** A journey with the Android application. It gets a `phone` on which that was never opened. */
export const journey = base.extend('phone', async ({ server }, { onCleanup }) => {
  const phone = new Phone(inject('androidBundle'), server.address)
  onCleanup(() => {
    const errors = phone.throwAway()
    if (errors.length > 0) throw new Error(`The application reported errors:\n${errors.join('\n')}`)
  })
  return phone
})
