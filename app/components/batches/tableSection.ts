import type { BatchId, DryingTable, DryingTableSectionSizeType } from '@/domain/processing'

/** A table, and how much of it is meant. Without a size it is the table as such. */
export type TableSection = { labelNumber: string; sectionSizeType?: DryingTableSectionSizeType }

/** What a batch has of a table. A batch that has left it has no size there. */
export const tableSection = (table: DryingTable, batchId: BatchId): TableSection => ({
  labelNumber: table.labelNumber,
  sectionSizeType: table.findSectionByBatchId(batchId)?.sizeType,
})
