import type { Money } from '@/domain/kernel'

/** A sum as a note says it, on paper and on the display. */
export const amountText = (money: Money): string => `${money.amountAsString()} ${money.currencyCode}`
