import { Barrel, type BarrelType } from '@/domain'
import type { Season } from './Season'

const typesInTurn: BarrelType[] = ['standard', 'standard2', 'standard', 'small', 'standard2']

/** The facility's barrels. One that is handed out comes back once it is clean again. */
export class Barrels {
  private readonly available: Barrel[] = []

  constructor(
    private readonly season: Season,
    /** So many were registered before, with the labels up to this one. */
    private registered = 0,
  ) {}

  async register(count: number, isRfidTagReady = true): Promise<Barrel[]> {
    const made: Barrel[] = []
    while (made.length < count) {
      const barrelType = typesInTurn[this.registered % typesInTurn.length] as BarrelType
      const labelNumber = String(++this.registered).padStart(6, '0')
      const [barrel] = await Barrel.register(this.season.newId('Barrel'), {
        barrelType,
        labelNumber,
        isRfidTagReady,
      })._unwrapOrThrow()
      made.push(barrel)
    }
    return made
  }

  putBack(...barrels: Barrel[]): void {
    this.available.push(...barrels)
  }

  take(count: number): Barrel[] {
    return this.available.splice(0, count)
  }
}
