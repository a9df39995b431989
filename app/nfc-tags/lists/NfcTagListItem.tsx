/*
 * Draws one pressable row for a tagged thing and hands the press to the caller; it keeps no state.
 */
import { StyleSheet } from 'react-native'
import { Text } from 'react-native-paper'
import { NfcTagStatusBadge } from '@/app/components/barrels'
import { getListItemStyles } from '@/app/components/barrels/scan-list/ScanListItem'
import { useAppTheme } from '@/app/core/theme'
import { TouchArea } from '@/app/kit/buttons/TouchArea'
import type { RfidTagStatus } from '@/domain/kernel'

type NfcTagListItemProps = { labelNumber: string; detail?: string; status: RfidTagStatus; onPress: () => void }

/** Looks as the rows of barrels do. */
export function NfcTagListItem({ labelNumber, detail, status, onPress }: NfcTagListItemProps) {
  const theme = useAppTheme()
  const { row, label } = getListItemStyles(theme)
  return (
    <TouchArea onPress={onPress} style={row}>
      <Text style={[label, styles.label]}>{labelNumber}</Text>
      <Text variant="bodyMedium" style={[styles.detail, { color: theme.colors.onSurfaceVariant }]}>
        {detail}
      </Text>
      <NfcTagStatusBadge status={status} />
    </TouchArea>
  )
}

/**
 * The fixed label width lines the details up from row to row. The detail is rendered even when
 * undefined, and its flex takes the space left over, which keeps the badge at the far end.
 */
const styles = StyleSheet.create({ label: { width: 64 }, detail: { flex: 1 } })
