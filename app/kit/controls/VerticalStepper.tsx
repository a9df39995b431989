/*
 * Lists steps from top to bottom, each with a round marker, a title and optional content, and
 * joins the markers with a dashed line. The list tells each row whether it is the last, and the
 * row then leaves out the line. The title can also be used by itself, without a list around it.
 */
import { type ReactNode, useState } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import Svg, { Line } from 'react-native-svg'
import { styleTokens, useAppTheme } from '@/app/core/theme'

/**
 * Sets the width of the line's column as well as the marker's, which keeps the line centred under
 * the markers.
 */
export const MARKER_SIZE = 16
export const MARKER_DOT_SIZE = 6

type StepTitleProps = {
  label: string
  trailingLabel?: string
  /**
   * Given, both colours replace the theme's. The foreground paints the dot and the label; the
   * trailing label keeps the theme's colour.
   */
  colors?: { background: string; foreground: string }
}

/**
 * The key identifies the row to React and must be unique among the steps.
 */
type Step = StepTitleProps & { key: string; content?: ReactNode }

type VerticalStepperProps = { steps: readonly Step[]; style?: StyleProp<ViewStyle> }

/** What happened one after the other, from top to bottom. */
export function VerticalStepper({ steps, style }: VerticalStepperProps) {
  return (
    <View role="list" style={style}>
      {steps.map((step, index) => (
        <StepRow key={step.key} step={step} isLast={index === steps.length - 1} />
      ))}
    </View>
  )
}

/** A marker and what it stands for. */
export function StepTitle({ label, trailingLabel, colors: own }: StepTitleProps) {
  const { colors } = useAppTheme()
  const { background, foreground } = own ?? {
    background: colors.surfaceVariant,
    foreground: colors.onSurfaceVariant,
  }
  return (
    <View style={styles.titleRow}>
      <View style={[styles.marker, { backgroundColor: background }]}>
        <View style={[styles.dot, { backgroundColor: foreground }]} />
      </View>
      <Text variant="titleMedium" style={[styles.label, { color: foreground }]}>
        {label}
      </Text>
      {Boolean(trailingLabel) && (
        <Text variant="bodySmall" style={{ color: colors.onSurfaceVariant }}>
          {trailingLabel}
        </Text>
      )}
    </View>
  )
}

function StepRow({ step, isLast }: { step: Step; isLast: boolean }) {
  const { colors } = useAppTheme()
  // The body is left out only for a last step without content. A last step with content keeps the
  // empty column, so its content lines up with that of the others.
  return (
    <View role="listitem">
      <StepTitle {...step} />
      {(!isLast || step.content) && (
        <View style={styles.bodyRow}>
          <View style={styles.track}>{!isLast && <Connector color={colors.outlineVariant} />}</View>
          <View style={styles.content}>{step.content}</View>
        </View>
      )}
    </View>
  )
}

/** A dashed border on one side alone can't be drawn everywhere, a dashed line can. */
function Connector({ color }: { color: string }) {
  // The line needs its length as a number, and that is known only after layout. It starts at 0 and
  // is drawn again whenever the measured height changes, for instance when the content grows.
  const [height, setHeight] = useState(0)
  return (
    <View style={styles.connector} onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
      <Svg width={2} height={height} aria-hidden>
        <Line x1={1} y1={0} x2={1} y2={height} stroke={color} strokeWidth={2} strokeDasharray="4 4" />
      </Svg>
    </View>
  )
}

/**
 * The connector is positioned absolutely between the top and bottom of its column, so the drawing
 * inside can't stretch the row it measures. The body's minimum height of 24 leaves a piece of line
 * to see between steps that have no content.
 */
const styles = StyleSheet.create({
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.sm },
  marker: {
    width: MARKER_SIZE,
    height: MARKER_SIZE,
    justifyContent: 'center',
    alignItems: 'center',
    borderRadius: MARKER_SIZE / 2,
  },
  dot: { width: MARKER_DOT_SIZE, height: MARKER_DOT_SIZE, borderRadius: MARKER_DOT_SIZE / 2 },
  label: { flex: 1, fontWeight: '700' },
  bodyRow: { flexDirection: 'row', gap: styleTokens.spacing.sm, minHeight: 24 },
  track: { width: MARKER_SIZE, alignItems: 'center' },
  connector: { position: 'absolute', top: 0, bottom: 0, width: 2, overflow: 'hidden' },
  content: { flex: 1, paddingBottom: styleTokens.spacing.normal },
})
