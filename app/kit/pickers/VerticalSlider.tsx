import { useLayoutEffect, useRef, useState } from 'react'
import { Animated, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '../buttons/TouchArea'
import { stepwise } from './stepwise'
import { draggable, useVerticalDrag } from './useVerticalDrag'

type VerticalSliderProps = {
  /** What is set here, for whoever can't see it. */
  label: string
  /** A whole number. */
  value: number
  /** Stands at the bottom. */
  min: number
  max: number
  /** Values that one touch chooses, the smallest first. */
  marks: readonly number[]
  format: (value: number) => string
  /** From the smallest to the largest value. */
  length: number
  onChange: (value: number) => void
}

/** The thumb moves less than the finger, so that a wet one still hits the number it means. */
const TRAVEL_PER_DRAG = 0.8
const THUMB_HEIGHT = 32
const MARK_HEIGHT = 24

const clamp = (value: number, min: number, max: number) => Math.min(max, Math.max(min, value))

/** Sets a whole number by height: with a finger on the thumb, a touch on a mark, or the keyboard. */
export function VerticalSlider({ label, value, min, max, marks, format, length, onChange }: VerticalSliderProps) {
  const styles = getStyles(useAppTheme())
  const offsetOf = (aim: number) => ((max - aim) / (max - min)) * length
  const valueAt = (offset: number) => clamp(Math.round(min + (1 - offset / length) * (max - min)), min, max)

  const [thumb] = useState(() => new Animated.Value(offsetOf(value)))
  const offset = useRef(offsetOf(value))
  const dragStart = useRef(0)

  const moveTo = (next: number) => {
    offset.current = next
    thumb.setValue(next)
  }
  // The thumb stays between two numbers when a finger leaves it there.
  useLayoutEffect(() => {
    if (valueAt(offset.current) !== value) moveTo(offsetOf(value))
  })

  const isUnderThumb = (mark: number) => Math.abs(offsetOf(mark) - offsetOf(value)) < (THUMB_HEIGHT + MARK_HEIGHT) / 2

  const choose = (aim: number) => {
    const next = clamp(aim, min, max)
    moveTo(offsetOf(next))
    onChange(next)
  }
  const panHandlers = useVerticalDrag({
    onStart: () => {
      dragStart.current = offset.current
    },
    onMove: distance => {
      moveTo(clamp(dragStart.current + TRAVEL_PER_DRAG * distance, 0, length))
      onChange(valueAt(offset.current))
    },
  })

  return (
    <View style={[styles.slider, { height: length + THUMB_HEIGHT }]}>
      {marks.map((mark, index) => (
        <View key={mark} style={[styles.mark, { top: offsetOf(mark) + (THUMB_HEIGHT - MARK_HEIGHT) / 2 }]}>
          <TouchArea aria-label={format(mark)} onPress={() => choose(mark)} style={styles.markArea}>
            <View style={[styles.markLabel, isUnderThumb(mark) && styles.hidden]}>
              <Text variant="labelMedium">{format(mark)}</Text>
            </View>
          </TouchArea>
          {index > 0 && <Ticks height={offsetOf(marks[index - 1] as number) - offsetOf(mark) - MARK_HEIGHT} />}
        </View>
      ))}
      <Animated.View
        {...panHandlers}
        {...stepwise(by => choose(value + by))}
        role="slider"
        aria-label={label}
        aria-orientation="vertical"
        aria-valuemin={min}
        aria-valuemax={max}
        aria-valuenow={value}
        aria-valuetext={format(value)}
        hitSlop={styleTokens.spacing.sm}
        style={[styles.thumb, draggable, { transform: [{ translateY: thumb }] }]}
      >
        <Text variant="titleMedium" style={styles.thumbLabel}>
          {format(value)}
        </Text>
      </Animated.View>
    </View>
  )
}

/** Decoration between two marks. They stand for no value. */
function Ticks({ height }: { height: number }) {
  const { colors } = useAppTheme()
  const tick = { width: 24, height: 1, backgroundColor: colors.outlineVariant }
  return (
    <View style={{ height, justifyContent: 'space-evenly', alignItems: 'center' }}>
      <View style={tick} />
      <View style={tick} />
      <View style={tick} />
      <View style={tick} />
    </View>
  )
}

const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    slider: { width: 60 },
    mark: { position: 'absolute', left: 0, right: 0 },
    // Easier to hit than it looks.
    markArea: { marginVertical: -styleTokens.spacing.normal, paddingVertical: styleTokens.spacing.normal },
    markLabel: {
      height: MARK_HEIGHT,
      justifyContent: 'center',
      alignItems: 'center',
      marginHorizontal: styleTokens.spacing.xs,
      borderWidth: 1,
      borderColor: colors.outline,
      borderRadius: styleTokens.radius.sm,
    },
    // Half a number behind the thumb would be misread.
    hidden: { opacity: 0 },
    thumb: {
      position: 'absolute',
      top: 0,
      left: 6,
      width: 48,
      height: THUMB_HEIGHT,
      justifyContent: 'center',
      alignItems: 'center',
      borderRadius: styleTokens.radius.sm,
      backgroundColor: colors.inverseSurface,
    },
    thumbLabel: { color: colors.onPrimary },
  })
