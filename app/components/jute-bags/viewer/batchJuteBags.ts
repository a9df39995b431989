import { JUTE_BAG_STATUS_BAGGING, type JuteBag, type JuteBagHarvest } from '@/domain/processing'
import type { JuteBagLocation } from '../useJuteBagLabels'

/** A jute bag seen from one batch. */
export type BatchJuteBag = {
  juteBag: JuteBag
  location: JuteBagLocation
  /** Of every batch, also what was discarded. */
  harvests: readonly JuteBagHarvest[]
  isClosed: boolean
  isDiscarded: boolean
  /** Everything that is left in it is weighed, and something is. */
  isWeighed: boolean
  totalWeightInGrams: number
  thisBatchWeightInGrams: number
}

/** Nothing more goes into the bag: it is sealed, shipped or thrown away. */
export const isJuteBagClosed = ({ status }: Pick<JuteBag, 'status'>): boolean => status !== JUTE_BAG_STATUS_BAGGING

/** What the panel of a batch tells of its bags. Discarded ones don't count. */
export const juteBagStats = (items: readonly BatchJuteBag[]) => {
  const kept = items.filter(item => !item.isDiscarded)
  return {
    total: kept.length,
    sealed: kept.filter(item => item.isClosed).length,
    unweighed: kept.filter(item => !item.isWeighed).length,
    weighedWeightInGrams: kept.reduce((total, item) => total + item.thisBatchWeightInGrams, 0),
  }
}
