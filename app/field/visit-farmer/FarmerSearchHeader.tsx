/*
 * Draws a back arrow beside a search input that fills the rest of the row. The text is owned by
 * the caller, which also decides what closing means.
 */
import { StyleSheet, View } from 'react-native'
import { FarmerSearchInput } from '@/app/components/farmers'
import { styleTokens } from '@/app/core/theme'
import { IconButton } from '@/app/kit/buttons/IconButton'

type FarmerSearchHeaderProps = {
  value: string
  onChange: (value: string) => void
  onClose: () => void
}

/** Takes the place of the header while somebody searches. */
export function FarmerSearchHeader({ onClose, ...field }: FarmerSearchHeaderProps) {
  // Only value and onChange remain in field for the input. With autoFocus, typing can start as
  // soon as the header is mounted.
  return (
    <View style={styles.header}>
      <IconButton glyph="arrow-left" label="Back" size={28} onPress={onClose} />
      <FarmerSearchInput {...field} autoFocus style={styles.field} />
    </View>
  )
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: styleTokens.spacing.xs,
    paddingVertical: styleTokens.spacing.sm,
    paddingLeft: styleTokens.spacing.xs,
    paddingRight: styleTokens.spacing.md,
  },
  field: { flex: 1 },
})
