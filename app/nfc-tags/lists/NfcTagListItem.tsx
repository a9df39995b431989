import { Platform, StyleSheet } from 'react-native'
import { Text } from 'react-native-paper'
import { NfcTagStatusBadge } from '@/app/components/barrels'
import { type AppTheme, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '@/app/kit/buttons/TouchArea'
import type { RfidTagStatus } from '@/domain/kernel'

type NfcTagListItemProps = { labelNumber: string; detail?: string; status: RfidTagStatus; onPress: () => void }

export function NfcTagListItem({ labelNumber, detail, status, onPress }: NfcTagListItemProps) {
  const styles = getStyles(useAppTheme())
  return (
    <TouchArea onPress={onPress} style={styles.row}>
      <Text style={styles.label}>{labelNumber}</Text>
      <Text variant="bodyMedium" style={styles.detail}>
        {detail}
      </Text>
      <NfcTagStatusBadge status={status} />
    </TouchArea>
  )
}

const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: styleTokens.spacing.normal,
      minHeight: TOUCH_TARGET,
      paddingVertical: styleTokens.spacing.sm,
      paddingHorizontal: styleTokens.spacing.md,
    },
    label: {
      width: 64,
      fontFamily: Platform.select({ web: 'ui-monospace, monospace', default: 'monospace' }),
      fontSize: 20,
      lineHeight: 28,
      fontWeight: '700',
    },
    detail: { flex: 1, color: colors.onSurfaceVariant },
  })
