import type { JuteBag, JuteBagId } from '@/domain/processing'

/** A row of a list of jute bags: what was true when the list was loaded. */
export type JuteBagListItem = {
  juteBagId: JuteBagId
  /** In the lists of a storage and of a shipment. */
  juteBag?: JuteBag
  labelNumber: string
  /** Nothing more goes into it. */
  isClosed: boolean
  isWeighed: boolean
  isDamaged: boolean
  isDiscarded: boolean
  isShipped: boolean
  totalWeightInGrams: number
  /** Only in the list of a batch: that batch's share. */
  thisBatchWeightInGrams?: number
  locationLabel: string
}
