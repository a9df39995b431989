/*
 * Recognises coordinate pairs in unknown values, as a type guard or as a result with an error.
 */
import { InvalidArgument } from '../errors'
import { err, ok, type Result } from '../result'

/** Longitude first, then latitude, both in degrees. */
export type Position = [longitude: number, latitude: number]

/**
 * Needs exactly two entries, so a third one, such as an altitude, is refused.
 */
export function isPosition(value: unknown): value is Position {
  if (!Array.isArray(value) || value.length !== 2) return false
  const [longitude, latitude] = value
  return isWithin(longitude, 180) && isWithin(latitude, 90)
}

/**
 * The limits themselves are allowed; NaN fails the comparison and is refused.
 */
const isWithin = (degrees: unknown, limit: number) => typeof degrees === 'number' && Math.abs(degrees) <= limit

export function ensurePosition(value: unknown): Result<Position> {
  return isPosition(value) ? ok(value) : err(new InvalidArgument(`Invalid position: ${value}`))
}
