/*
 * Wraps areas and distances with their unit in the field name; `Area.fromHectares` returns an
 * error for a bad number.
 */
import { InvalidArgument } from '../errors'
import { err, ok, type Result } from '../result'

export class Area {
  constructor(readonly hectares: number) {}

  static fromHectares(hectares: number): Result<Area> {
    // NaN fails the first test and Infinity the second; 0 passes.
    if (hectares >= 0 && Number.isFinite(hectares)) return ok(new Area(hectares))
    return err(new InvalidArgument(`Invalid area: ${hectares} ha`))
  }

  ha(): number {
    return this.hectares
  }
}

export class Distance {
  constructor(readonly meters: number) {}

  m(): number {
    return this.meters
  }
}
