import {
  type BatchId,
  DRYING_TABLE_STATUS_AVAILABLE,
  DRYING_TABLE_STATUS_PARTIALLY_AVAILABLE,
  type DryingTable,
  type DryingTableSectionSizeType,
  DryingTableSectionSizeTypes,
  dryingTableSectionSize,
} from '@/domain/processing'

/** Whether a batch can go there. */
export const isDryingTableSelectable = (table: DryingTable): boolean => {
  const isInService =
    table.status === DRYING_TABLE_STATUS_AVAILABLE || table.status === DRYING_TABLE_STATUS_PARTIALLY_AVAILABLE
  return isInService && table.getAvailableSizeTypes().length > 0
}

/** The sizes to which a batch's section can shrink, the smallest first. */
export const dryingTableShrinkSizeTypes = (table: DryingTable, batchId: BatchId): DryingTableSectionSizeType[] => {
  const section = table.findSectionByBatchId(batchId)
  if (!section) return []
  const size = dryingTableSectionSize(section.sizeType)
  return DryingTableSectionSizeTypes.filter(type => dryingTableSectionSize(type) < size).toReversed()
}
