/*
 * Flattens each bag of a batch into the plain values of its list row. The order of the bags is
 * kept, and the status decides whether a row shows its location or the word for shipped or
 * discarded.
 */
import { JUTE_BAG_STATUS_SHIPPED } from '@/domain/processing'
import type { JuteBagListItem } from '../JuteBagListItem'
import { useJuteBagLabels } from '../useJuteBagLabels'
import type { BatchJuteBag } from './batchJuteBags'

/** Turns the bags of a batch into the rows of their list. */
export const useJuteBagListItems = () => {
  const { locationLabel, placeLabel } = useJuteBagLabels()

  return (juteBags: readonly BatchJuteBag[]): JuteBagListItem[] =>
    juteBags.map(({ juteBag, location, isClosed, isWeighed, isDiscarded, ...weights }) => ({
      juteBagId: juteBag.id,
      labelNumber: juteBag.labelNumber,
      isClosed,
      isWeighed,
      isDamaged: juteBag.isDamaged,
      isDiscarded,
      isShipped: juteBag.status === JUTE_BAG_STATUS_SHIPPED,
      totalWeightInGrams: weights.totalWeightInGrams,
      thisBatchWeightInGrams: weights.thisBatchWeightInGrams,
      locationLabel: placeLabel(juteBag, locationLabel(location)),
    }))
}
