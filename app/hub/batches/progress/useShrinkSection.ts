/*
 * Finds the drying tables on which a batch could do with a smaller section, and shrinks the
 * section chosen in a dialog. Each option carries the table, the present size, the smaller sizes
 * and the other batches on that table with their labels. The options also decide whether the
 * action is offered at all.
 */
import { useBatchLabelsById } from '@/app/components/batches'
import { dryingTableShrinkSizeTypes } from '@/app/components/drying-tables'
import { type BatchId, DryingTable } from '@/domain/processing'
import { type ShrinkOption, useShrinkSectionDialogController } from './ShrinkSectionDialog'
import type { BatchGuard } from './useBatchGuard'

type ShrinkSectionOptions = { batchId: BatchId; dryingTables: readonly DryingTable[]; guard: BatchGuard }

/** A batch that dries takes less and less room: others can have it. */
export const useShrinkSection = ({ batchId, dryingTables, guard }: ShrinkSectionOptions) => {
  const controller = useShrinkSectionDialogController()
  // With batches A, B and C on a table and A on this screen, B and C remain.
  const othersOn = (table: DryingTable) => table.busySections.filter(section => section.batchId !== batchId)
  const batchIds = dryingTables.flatMap(table => othersOn(table).map(section => section.batchId))
  const labels = useBatchLabelsById({ batchIds, key: guard.key })

  const tables = dryingTables.flatMap((dryingTable): ShrinkOption[] => {
    const section = dryingTable.findSectionByBatchId(batchId)
    const smallerSizeTypes = dryingTableShrinkSizeTypes(dryingTable, batchId)
    // A table drops out if the batch has no section there, or if its section can't get any
    // smaller.
    if (!section || smallerSizeTypes.length === 0) return []
    // A label that isn't known yet becomes an empty string, so the section itself still shows up.
    const others = othersOn(dryingTable).map(other => ({ ...other, label: labels.get(other.batchId) ?? '' }))
    return [{ dryingTable, sizeType: section.sizeType, smallerSizeTypes, others }]
  })

  const shrink = async () => {
    const answer = await controller.open({ tables })
    if (!answer) return
    const { dryingTable, sectionSizeType } = answer
    // The table is loaded again by its id, so the change applies to its stored state and not to
    // the copy the dialog was opened with.
    guard.handleSubmit(() =>
      DryingTable.loadById<DryingTable>(dryingTable.id).andThen(table =>
        table.shrinkSection({ batchId, sectionSizeType }),
      ),
    )
  }

  return { canShrink: tables.length > 0, shrink: () => void shrink(), controller }
}
