import { useEffect, useRef, useState } from 'react'
import { Animated, Easing, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { useAppTheme } from '@/app/core/theme'
import { stepwise } from './stepwise'
import { draggable, useVerticalDrag } from './useVerticalDrag'

export type WheelProps = {
  label: string
  values: readonly number[]
  selectedValue: number
  onSelect: (value: number) => void
}

export const WHEEL_ROW_HEIGHT = 40
/** A finger that moves less than this has pressed a row. */
const PRESS_DISTANCE = 6
/** How long a wheel goes on turning after the finger left it. */
const GLIDE_MS = 120

/** The wheel shows three rows: the selected one stands in the middle. */
const topOf = (index: number) => (1 - index) * WHEEL_ROW_HEIGHT

/** Numbers to turn through, one row at a time or many at once. */
export function Wheel({ label, values, selectedValue, onSelect }: WheelProps) {
  const { colors } = useAppTheme()
  const selected = values.indexOf(selectedValue)
  const last = values.length - 1
  const [rows] = useState(() => new Animated.Value(topOf(selected)))
  const top = useRef(topOf(selected))
  const dragStart = useRef(0)

  const turnTo = (index: number) => {
    top.current = topOf(index)
    Animated.timing(rows, {
      toValue: top.current,
      duration: 150,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: false,
    }).start()
  }
  // biome-ignore lint/correctness/useExhaustiveDependencies: turns when another row is selected, by whomever
  useEffect(() => turnTo(selected), [selected])

  const choose = (aim: number) => {
    const index = Math.min(last, Math.max(0, aim))
    turnTo(index)
    if (index !== selected) onSelect(values[index] as number)
  }
  const panHandlers = useVerticalDrag({
    onStart: () => {
      rows.stopAnimation()
      dragStart.current = top.current
    },
    onMove: distance => {
      top.current = Math.min(topOf(0), Math.max(topOf(last), dragStart.current + distance))
      rows.setValue(top.current)
    },
    onEnd: ({ distance, speed, height }) => {
      const isPress = Math.abs(distance) < PRESS_DISTANCE
      if (isPress) return choose(selected + Math.floor(height / WHEEL_ROW_HEIGHT) - 1)
      choose(Math.round(1 - (top.current + speed * GLIDE_MS) / WHEEL_ROW_HEIGHT))
    },
  })

  return (
    <View
      {...panHandlers}
      {...stepwise(by => choose(selected + by))}
      role="slider"
      aria-label={label}
      aria-orientation="vertical"
      aria-valuemin={values[0]}
      aria-valuemax={values[last]}
      aria-valuenow={selectedValue}
      aria-valuetext={String(selectedValue)}
      style={[styles.wheel, draggable]}
    >
      {/* The touch belongs to the wheel, which knows the row by its height. */}
      <Animated.View pointerEvents="none" style={{ transform: [{ translateY: rows }] }}>
        {values.map((value, index) => (
          <View key={value} style={styles.row}>
            <Text
              variant={index === selected ? 'titleLarge' : 'titleMedium'}
              style={{ color: index === selected ? colors.onSurface : colors.onSurfaceVariant }}
            >
              {value}
            </Text>
          </View>
        ))}
      </Animated.View>
    </View>
  )
}

const styles = StyleSheet.create({
  wheel: { height: 3 * WHEEL_ROW_HEIGHT, overflow: 'hidden' },
  row: { height: WHEEL_ROW_HEIGHT, justifyContent: 'center', alignItems: 'center' },
})
