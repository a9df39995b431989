/*
 * Frames a record about a batch: a thick left edge in the colour of a stage, a line with author
 * and date, and below it whatever the caller puts in. The colour comes from the function that the
 * status badges use, so a record and a badge of the same stage match.
 */
import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'
import type { BatchLocationType } from '@/domain/processing'
import { getBatchStatusColors } from './BatchStatusBadge'

type BatchRecordCardProps = {
  /** How far the batch was then. */
  locationType: BatchLocationType
  authorName: string
  /**
   * Shown as it is, so the caller has to format the date.
   */
  dateLabel: string
  children: ReactNode
  style?: StyleProp<ViewStyle>
}

/** What somebody said or measured of a batch. */
export function BatchRecordCard({ locationType, authorName, dateLabel, children, style }: BatchRecordCardProps) {
  const theme = useAppTheme()
  const styles = getStyles(theme)
  // The caller's `style` comes last and can override even the colour of the edge.
  return (
    <View style={[styles.card, { borderLeftColor: getBatchStatusColors(theme, locationType).background }, style]}>
      <View style={styles.header}>
        <Text variant="bodyMedium" style={[styles.author, styles.muted]}>
          {authorName}
        </Text>
        <Text variant="bodyMedium" style={styles.muted}>
          {dateLabel}
        </Text>
      </View>
      {children}
    </View>
  )
}

/**
 * `author` takes the free width, which pushes the date to the right end.
 */
const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    card: {
      gap: styleTokens.spacing.xs,
      padding: styleTokens.spacing.normal,
      borderLeftWidth: 8,
      borderRadius: styleTokens.radius.sm,
      backgroundColor: colors.surfaceContainerLowest,
    },
    header: { flexDirection: 'row', gap: styleTokens.spacing.sm },
    author: { flex: 1 },
    muted: { color: colors.onSurfaceVariant },
  })
