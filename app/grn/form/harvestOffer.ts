import type { Facility, Money } from '@/domain/kernel'

type HarvestOffer = { pricePerDryKg: Money; total: Money }

/** What a typed price per kilogram offers for a harvest. Nothing while the text is no price. */
export const readHarvestOffer = (typed: string, dryKg: number, { money }: Facility): HarvestOffer | undefined => {
  // On the way to "12.5" stands "12.", and the total must not go and come. Some write a half as ".5".
  const units = typed.trim().replace(/\.$/, '').replace(/^\./, '0.')
  const pricePerDryKg = money.fromString(units).unwrapOr(undefined)
  if (!pricePerDryKg || pricePerDryKg.amount <= 0) return undefined
  // Nobody is paid so much, but a key can get stuck.
  if (pricePerDryKg.amount * dryKg > Number.MAX_SAFE_INTEGER) return undefined
  return { pricePerDryKg, total: pricePerDryKg.times(dryKg) }
}
