import { CDateTime, EntityId, FullEntityId } from '@/domain/kernel'

export const E_GRN = 'Grn'
export type GrnId = EntityId
export const GrnId = EntityId()
export const FullGrnId = FullEntityId(E_GRN)

/** A short number to read out: the day on which the id was made, then its last digits. */
export function humanReadableGrnId(id: GrnId): string {
  const digits = id.replaceAll('-', '').toLowerCase()
  const madeAt = CDateTime.fromMillis(Number.parseInt(digits.slice(0, 12), 16))
  const ending = Number.parseInt(digits.slice(-6), 16)
  return `${madeAt.toFormat('yyyyLLdd')}-${String(ending).padStart(8, '0')}`
}
