/*
 * Turns the location type of a batch into a pair of theme colours and draws the label of that type
 * in them. The choice of colours is a plain function and not a hook, so whoever already holds the
 * theme can call it anywhere, even within a style.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'
import {
  BATCH_LOCATION_TYPE_BAGGED,
  BATCH_LOCATION_TYPE_BAGGING,
  BATCH_LOCATION_TYPE_DRYING_TABLE,
  type BatchLocationType,
} from '@/domain/processing'
import { useBatchLabels } from './useBatchLabels'

/** Badges, headings and cards of a batch all take the same pair. */
export const getBatchStatusColors = ({ colors }: AppTheme, type: BatchLocationType) => {
  // Background and foreground are roles of the same theme colour; mixing pairs could make the text
  // hard to read.
  switch (type) {
    case BATCH_LOCATION_TYPE_DRYING_TABLE:
      return { background: colors.warningContainer, foreground: colors.onWarningContainer }
    case BATCH_LOCATION_TYPE_BAGGING:
      return { background: colors.successContainer, foreground: colors.onSuccessContainer }
    case BATCH_LOCATION_TYPE_BAGGED:
      return { background: colors.primaryContainer, foreground: colors.onPrimaryContainer }
    // A type without a case of its own lands here without a type error.
    default:
      return { background: colors.tertiaryContainer, foreground: colors.onTertiaryContainer }
  }
}

/** How far a batch has come. */
export function BatchStatusBadge({ type, style }: { type: BatchLocationType; style?: StyleProp<ViewStyle> }) {
  const { background, foreground } = getBatchStatusColors(useAppTheme(), type)
  return (
    <View style={[styles.badge, { backgroundColor: background }, style]}>
      <Text variant="labelLarge" style={{ color: foreground }}>
        {useBatchLabels().locationLabel(type)}
      </Text>
    </View>
  )
}

/**
 * `flex-start` keeps the badge as wide as its label in a column that would otherwise stretch it.
 */
const styles = StyleSheet.create({
  badge: {
    alignSelf: 'flex-start',
    paddingVertical: styleTokens.spacing.xs,
    paddingHorizontal: styleTokens.spacing.sm,
    borderRadius: styleTokens.radius.xs,
  },
})
