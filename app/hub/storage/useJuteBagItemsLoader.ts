/*
 * Turns a filter into display rows for a list of jute bags. Bags and storages are read first,
 * because only the bags show whose contents are still needed. The contents of the open ones follow
 * in one go, and everything is joined in memory by id.
 */
import {
  isJuteBagClosed,
  type JuteBagListItem,
  useJuteBagLabels,
  useSdkJuteBags,
  useSdkJuteBagsStorages,
} from '@/app/components/jute-bags'
import { combineAsync, type EntityQuery, type ResultAsync } from '@/domain/kernel'
import {
  JUTE_BAG_STATUS_DISCARDED,
  JUTE_BAG_STATUS_SHIPPED,
  type JuteBag,
  JuteBagHarvestCollection,
} from '@/domain/processing'

/** Reads lists of jute bags, with two or three queries however many there are. */
export const useJuteBagItemsLoader = () => {
  const { getJuteBags, getContentsOf } = useSdkJuteBags()
  const { getJuteBagsStorages } = useSdkJuteBagsStorages()
  const { storageLabel, placeLabel, greenhouseLabel } = useJuteBagLabels()

  return (filter: EntityQuery<JuteBag> = {}): ResultAsync<JuteBagListItem[]> =>
    combineAsync(getJuteBags(filter), getJuteBagsStorages()).andThen(([juteBags, storages]) => {
      // Labels are worked out once per storage, not once per bag. A bag whose storage isn't in
      // this map passes the greenhouse label on to `placeLabel`.
      const labelOf = new Map(storages.map(storage => [storage.id, storageLabel(storage)]))
      // The test is for undefined, so a bag sealed at 0 grams counts as weighed and its contents
      // aren't read.
      const open = juteBags.filter(
        ({ totalWeightInGrams, status }) => totalWeightInGrams === undefined && status !== JUTE_BAG_STATUS_DISCARDED,
      )
      // Maps over all bags, not just the open ones, so rows keep the order and number of the bags
      // read.
      return getContentsOf(open).map(contents =>
        juteBags.map(juteBag => ({
          ...weightOf(juteBag, contents.get(juteBag.id)),
          juteBag,
          juteBagId: juteBag.id,
          labelNumber: juteBag.labelNumber,
          isClosed: isJuteBagClosed(juteBag),
          isDamaged: juteBag.isDamaged,
          isShipped: juteBag.status === JUTE_BAG_STATUS_SHIPPED,
          isDiscarded: juteBag.status === JUTE_BAG_STATUS_DISCARDED,
          locationLabel: placeLabel(juteBag, labelOf.get(juteBag.storageId ?? '') ?? greenhouseLabel),
        })),
      )
    })
}

/**
 * Stands in for bags without an entry in the contents, such as discarded ones, and is shared
 * between them: don't add to it.
 */
const NOTHING = new JuteBagHarvestCollection()

/** A seal fixes the weight. What is in an open bag is added up, unless it was thrown away. */
const weightOf = ({ totalWeightInGrams }: JuteBag, shares = NOTHING) =>
  totalWeightInGrams === undefined
    ? { isWeighed: shares.areAllWeighed(), totalWeightInGrams: shares.calcTotalDryWeightInGrams() }
    : { isWeighed: true, totalWeightInGrams }
