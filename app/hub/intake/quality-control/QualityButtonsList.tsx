/*
 * Draws one button for each quality status in a row and reports the pressed one. The selection
 * belongs to the parent, so a press shows only after the parent passes the new status back.
 */
import { StyleSheet, View } from 'react-native'
import { QualityButton } from '@/app/components/barrels'
import { styleTokens } from '@/app/core/theme'
import { type BarrelHarvestQualityControlStatus, BarrelHarvestStatusQualityControlStatuses } from '@/domain/collection'

/**
 * Without a selectedStatus no button is marked, which is how an untouched form starts.
 */
type QualityButtonsListProps = {
  selectedStatus?: BarrelHarvestQualityControlStatus
  onPress: (status: BarrelHarvestQualityControlStatus) => void
}

/** The outcomes that a quality control can have. */
export function QualityButtonsList({ selectedStatus, onPress }: QualityButtonsListProps) {
  return (
    <View role="radiogroup" style={styles.row}>
      {BarrelHarvestStatusQualityControlStatuses.map(status => (
        <QualityButton
          key={status}
          type={status}
          isSelected={status === selectedStatus}
          onPress={() => onPress(status)}
          style={styles.button}
        />
      ))}
    </View>
  )
}

/**
 * Equal flex gives the buttons the same share of the width.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: styleTokens.spacing.sm },
  button: { flex: 1 },
})
