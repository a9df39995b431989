/*
 * Shows the rows, badges and totals of a batch, and the batches lying on a drying table, all from
 * fixed sample data without state. Handlers are given to some components and left out of others,
 * so both forms can be seen.
 */
import { BatchGradeRow, BatchInfoRow, BatchStatusBadge, BatchTotals } from '@/app/components/batches'
import { DryingTableBatches } from '@/app/components/drying-tables'
import { ShipmentGradeMark } from '@/app/components/shipments'
import { BatchLocationTypes } from '@/domain/processing'
import { Row, Section } from './Section'

const nothing = () => {}

/**
 * All three weights are in grams: 431_250 is 431.25 kg. They reach only the second BatchTotals,
 * while the first gets a wet weight and an actual dry weight instead.
 */
const baggedTotals = {
  totalDryWeightInGrams: 431_250,
  foreignMatterWeightInGrams: 1_500,
  defectiveBeansWeightInGrams: 3_250,
}
const labels = new Map([
  ['1', '07 — 2025-05-12'],
  ['2', '11 — 2025-05-14'],
])
/**
 * The batch ids are looked up in labels, and 'unknown' has no entry there, so the list also meets
 * a batch without a label. The sizes add up to one full table: 1/2 + 3/8 + 1/8.
 */
const sections = [
  { batchId: '1', sizeType: '1/2' },
  { batchId: '2', sizeType: '3/8' },
  { batchId: 'unknown', sizeType: '1/8' },
] as const

export function BatchPieces() {
  return (
    <Section title="Batches">
      <Row>
        {BatchLocationTypes.map(type => (
          <BatchStatusBadge key={type} type={type} />
        ))}
      </Row>
      <BatchInfoRow icon="cup-outline" label="Tumbler" value="07" actionLabel="Move" onActionPress={nothing} />
      <BatchInfoRow
        icon="table-furniture"
        label="Tables"
        value="03 (1/2), 04 (Full), 05 (7/8), 11 (1/3)"
        isTopAligned
      />
      <BatchGradeRow grade="premium" />
      <BatchGradeRow grade="domestic" />
      <BatchTotals batch={{ volumeInLiters: 1450, wetWeight: 1_602_000 }} actualDryWeightInGrams={431_250} />
      <BatchGradeRow grade="domestic" variant="total" />
      <BatchTotals batch={{ volumeInLiters: 1450, baggedTotals }} />
      <DryingTableBatches busySections={sections} batchLabels={labels} onBatchPress={nothing} />
      <DryingTableBatches busySections={sections.slice(0, 1)} batchLabels={labels} />
      <Row>
        <ShipmentGradeMark grade="premium" />
        <ShipmentGradeMark grade="domestic" />
      </Row>
    </Section>
  )
}
