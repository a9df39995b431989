/*
 * Shows the state of a tag as a coloured badge with a dot and a word. The word and the colours are
 * found separately, but both split the status in the same three ways: OK, failed, and anything
 * else as pending. A status added later would therefore show as pending until both functions have
 * a branch for it.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'
import { ListDotIcon } from '@/app/kit/icons'
import { RFID_TAG_STATUS_FAILED, RFID_TAG_STATUS_OK, type RfidTagStatus } from '@/domain/kernel'

/**
 * Exported apart from the badge, so that the same words can be used without it.
 */
export const useNfcTagStatusCopy = () => ({
  statusLabel(status: RfidTagStatus) {
    if (status === RFID_TAG_STATUS_OK) return t('general.nfcTags.status.ok')
    return t(status === RFID_TAG_STATUS_FAILED ? 'general.nfcTags.status.damaged' : 'general.nfcTags.status.pending')
  },
})

/**
 * Gives the background first and the foreground second, and the badge unpacks them by position.
 * `as const` keeps the result a pair instead of an array of any length.
 */
const getColors = ({ colors }: AppTheme, status: RfidTagStatus) => {
  if (status === RFID_TAG_STATUS_OK) return [colors.successContainer, colors.onSuccessContainer] as const
  if (status === RFID_TAG_STATUS_FAILED) return [colors.errorContainer, colors.onErrorContainer] as const
  return [colors.secondaryContainer, colors.onSecondaryContainer] as const
}

/** Whether a tag can be read. */
export function NfcTagStatusBadge({ status, style }: { status: RfidTagStatus; style?: StyleProp<ViewStyle> }) {
  const [backgroundColor, foreground] = getColors(useAppTheme(), status)
  return (
    <View style={[styles.badge, { backgroundColor }, style]}>
      <ListDotIcon color={foreground} />
      <Text variant="labelLarge" style={{ color: foreground }}>
        {useNfcTagStatusCopy().statusLabel(status)}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  badge: {
    // The badges of a list stand under each other.
    width: 104,
    flexDirection: 'row',
    justifyContent: 'center',
    alignItems: 'center',
    gap: styleTokens.spacing.sm,
    paddingVertical: styleTokens.spacing.xs,
    borderRadius: styleTokens.radius.xs,
  },
})
