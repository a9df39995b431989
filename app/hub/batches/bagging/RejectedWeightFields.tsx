/*
 * Draws two weight inputs over a single entry and keeps no state itself. Each change goes through
 * `typeRejected` with the name of its field, and the resulting entry is handed to the owner, who
 * must pass it back.
 */
import { View } from 'react-native'
import { useBatchTotalsCopy } from '@/app/components/batches'
import { WeightField } from '@/app/components/jute-bags/bag-sheet/ShareFields'
import { type RejectedEntry, typeRejected } from './rejectedWeights'

type RejectedWeightFieldsProps = { entry: RejectedEntry; onChange: (entry: RejectedEntry) => void }

/** Takes what was sorted out of a batch, in kilograms. */
export function RejectedWeightFields({ entry, onChange }: RejectedWeightFieldsProps) {
  // Borrowed from the batch totals, so that both places name these weights alike.
  const { foreignMatterLabel, defectiveBeansLabel } = useBatchTotalsCopy()
  return (
    <View>
      <WeightField
        label={foreignMatterLabel}
        value={entry.foreignMatterWeightInGrams}
        onChange={typed => onChange(typeRejected(entry, 'foreignMatterWeightInGrams', typed))}
      />
      <WeightField
        label={defectiveBeansLabel}
        value={entry.defectiveBeansWeightInGrams}
        onChange={typed => onChange(typeRejected(entry, 'defectiveBeansWeightInGrams', typed))}
      />
    </View>
  )
}
