import type { BatchId, DryingTable } from '@/domain/processing'

/** The tables on which a batch dries, and how much of each it takes. */
export const tableSectionsOf = (batchId: BatchId, tables: readonly DryingTable[]) =>
  tables.map(table => ({
    labelNumber: table.labelNumber,
    sectionSizeType: table.findSectionByBatchId(batchId)?.sizeType,
  }))
