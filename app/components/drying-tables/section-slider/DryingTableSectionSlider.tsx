import { useState } from 'react'
import { PixelRatio, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { type AppTheme, colorsOpacity, styleTokens, useAppTheme } from '@/app/core/theme'
import { stepwise } from '@/app/kit/pickers/stepwise'
import { draggableSideways, useHorizontalDrag } from '@/app/kit/pickers/useHorizontalDrag'
import {
  type DryingTableSectionSizeType,
  DryingTableSectionSizeTypes,
  dryingTableSectionSize,
} from '@/domain/processing'
import {
  HANDLE_HEIGHT,
  HANDLE_WIDTH,
  INDICATOR_HEIGHT,
  INDICATOR_WIDTH,
  layOutSlider,
  placeOf,
  STOP_SIZE,
  sizeTypeAt,
  steppedSizeType,
  TRACK_HEIGHT,
} from './sliderGeometry'

type DryingTableSectionSliderProps = {
  /** What is set here, for whoever can't see it. */
  'aria-label'?: string
  /** May be a size that can't be chosen any more. */
  value: DryingTableSectionSizeType
  /** Those that can be chosen. A touch between two means the first of them. */
  sizeTypes: readonly DryingTableSectionSizeType[]
  /** The part of the table that other batches hold. */
  busySize?: number
  onChange: (sizeType: DryingTableSectionSizeType) => void
  style?: StyleProp<ViewStyle>
}

const percent = (type: DryingTableSectionSizeType) => Math.round(100 * dryingTableSectionSize(type))

/** Chooses a part of a drying table by finger, touch or keyboard. The rail is the table, from one end to the other. */
export function DryingTableSectionSlider(props: DryingTableSectionSliderProps) {
  const { value, sizeTypes, busySize = 0, onChange, style } = props
  const [railWidth, setRailWidth] = useState(0)
  const choose = (next: DryingTableSectionSizeType | undefined) => {
    if (next && next !== value) onChange(next)
  }
  const { dragArea, tapArea } = useHorizontalDrag(x => choose(sizeTypeAt(x, railWidth, sizeTypes)))

  return (
    <View style={style}>
      <View
        {...dragArea}
        {...stepwise(by => choose(steppedSizeType(value, by, sizeTypes)))}
        role="slider"
        aria-label={props['aria-label']}
        aria-valuemin={0}
        aria-valuemax={100}
        aria-valuenow={percent(value)}
        aria-valuetext={value}
        style={draggableSideways}
      >
        <View {...tapArea} onLayout={({ nativeEvent }) => setRailWidth(nativeEvent.layout.width)} style={styles.rail}>
          {railWidth > 0 && <Rail value={value} sizeTypes={sizeTypes} busySize={busySize} railWidth={railWidth} />}
        </View>
      </View>
    </View>
  )
}

type RailProps = Required<Pick<DryingTableSectionSliderProps, 'value' | 'sizeTypes' | 'busySize'>> & {
  railWidth: number
}

function Rail({ value, sizeTypes, busySize, railWidth }: RailProps) {
  const styles = getStyles(useAppTheme())
  const places = layOutSlider({ railWidth, value, busySize }, PixelRatio.roundToNearestPixel)
  return (
    // Every touch belongs to the slider as a whole.
    <View pointerEvents="none" style={StyleSheet.absoluteFill}>
      <View style={[styles.indicator, { left: places.indicatorLeft }]}>
        <Text variant="labelLarge" style={styles.indicatorText}>
          {value}
        </Text>
      </View>
      <View style={[styles.track, styles.activeTrack, { left: 0, width: places.activeWidth }]} />
      <View style={[styles.track, styles.restTrack, { left: places.restLeft, right: 0 }]} />
      {places.busyLeft !== undefined && (
        <View style={[styles.track, styles.busyTrack, { left: places.busyLeft, right: 0 }]} />
      )}
      {DryingTableSectionSizeTypes.filter(type => type !== value).map(type => {
        const size = dryingTableSectionSize(type)
        return (
          <View
            key={type}
            style={[
              styles.stop,
              size < dryingTableSectionSize(value) && styles.passedStop,
              !sizeTypes.includes(type) && styles.unreachableStop,
              { left: placeOf(size, railWidth) - STOP_SIZE / 2 },
            ]}
          />
        )
      })}
      <View style={[styles.handle, { left: places.handleLeft }]} />
    </View>
  )
}

const styles = StyleSheet.create({ rail: { height: INDICATOR_HEIGHT + HANDLE_HEIGHT } })

const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    indicator: {
      position: 'absolute',
      top: 0,
      width: INDICATOR_WIDTH,
      height: INDICATOR_HEIGHT,
      justifyContent: 'center',
      alignItems: 'center',
      borderRadius: styleTokens.radius.full,
      backgroundColor: colors.inverseSurface,
    },
    indicatorText: { color: colors.inverseOnSurface },
    track: {
      position: 'absolute',
      top: INDICATOR_HEIGHT + (HANDLE_HEIGHT - TRACK_HEIGHT) / 2,
      height: TRACK_HEIGHT,
    },
    activeTrack: {
      borderTopLeftRadius: styleTokens.radius.lg,
      borderBottomLeftRadius: styleTokens.radius.lg,
      backgroundColor: colors.primary,
    },
    restTrack: {
      borderTopRightRadius: styleTokens.radius.lg,
      borderBottomRightRadius: styleTokens.radius.lg,
      backgroundColor: colors.secondaryContainer,
    },
    busyTrack: {
      borderTopRightRadius: styleTokens.radius.lg,
      borderBottomRightRadius: styleTokens.radius.lg,
      backgroundColor: colors.onSecondaryContainer + colorsOpacity[16],
    },
    stop: {
      position: 'absolute',
      top: INDICATOR_HEIGHT + (HANDLE_HEIGHT - STOP_SIZE) / 2,
      width: STOP_SIZE,
      height: STOP_SIZE,
      borderRadius: STOP_SIZE / 2,
      backgroundColor: colors.onSecondaryContainer,
    },
    passedStop: { backgroundColor: colors.onPrimary },
    unreachableStop: { opacity: 0.38 },
    handle: {
      position: 'absolute',
      top: INDICATOR_HEIGHT,
      width: HANDLE_WIDTH,
      height: HANDLE_HEIGHT,
      borderRadius: HANDLE_WIDTH / 2,
      backgroundColor: colors.primary,
    },
  })
