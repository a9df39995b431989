/*
 * Shows a label and an arrow side by side in a low, pressable row, with the ground taken from the
 * theme.
 */
import { StyleSheet } from 'react-native'
import { Text } from 'react-native-paper'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '../buttons/TouchArea'
import { ActionArrow } from '../headers/ActionArrow'

type TertiaryCardProps = { label?: string; onPress?: () => void }

export function TertiaryCard({ label, onPress }: TertiaryCardProps) {
  const { colors } = useAppTheme()
  return (
    <TouchArea onPress={onPress} style={[styles.card, { backgroundColor: colors.surfaceVariant }]}>
      <Text variant="titleMedium" style={styles.label}>
        {label}
      </Text>
      <ActionArrow style={styles.arrow} />
    </TouchArea>
  )
}

/**
 * The arrow is placed relatively with no offset, so it takes part in the row and is pushed to the
 * right end. The label's 85% leaves it the rest of the width, and a long label wraps.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'center',
    minHeight: 64,
    paddingHorizontal: styleTokens.spacing.md,
    paddingVertical: styleTokens.spacing.normal,
    borderRadius: styleTokens.radius.lg,
  },
  label: { width: '85%', fontSize: 18 },
  arrow: { position: 'relative', top: 0, right: 0 },
})
