/*
 * Shows a shipment's grade as a mark with its text beside it. The wording comes from the batch
 * labels, so a grade reads alike for both.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { styleTokens } from '@/app/core/theme'
import type { FarmHarvestGrade } from '@/domain/kernel'
import { GradeMark } from '../batches/GradeMark'
import { useBatchLabels } from '../batches/useBatchLabels'

type ShipmentGradeMarkProps = { grade: FarmHarvestGrade; style?: StyleProp<ViewStyle> }

export function ShipmentGradeMark({ grade, style }: ShipmentGradeMarkProps) {
  // The caller's style comes after the row's own and wins where both set something.
  return (
    <View style={[styles.row, style]}>
      <GradeMark grade={grade} size={16} />
      <Text variant="bodyMedium">{useBatchLabels().gradeValue(grade)}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.xs },
})
