import { useId } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import Svg, { ClipPath, Defs, Path, Rect } from 'react-native-svg'
import { t } from '@/app/core/texts'
import { useAppTheme } from '@/app/core/theme'
import { type Barrel, estimateDryWeightByVolumeInGrams } from '@/domain/collection'
import { BarrelsGroupByVolume, getGroupByType } from '../collections'
import { APPROXIMATE_MARK } from '../measures'
import {
  BARREL_DRAWING_HEIGHT as HEIGHT,
  SMALL_BARREL_WIDTH,
  STANDARD_BARREL_WIDTH,
  smallBarrelPath,
  standardBarrelPath,
} from './barrelOutlines'

/** A full barrel is filled up to below its lid. */
const FILLED_PART = 0.85

/** How far below the top of the drawing the cocoa ends. */
export const surfaceOf = (barrel: Barrel, litres: number): number =>
  HEIGHT * (1 - (FILLED_PART * litres) / barrel.getVolumeInLitres())

const outlines = {
  [BarrelsGroupByVolume.Small]: { path: smallBarrelPath, width: SMALL_BARREL_WIDTH },
  [BarrelsGroupByVolume.Standard]: { path: standardBarrelPath, width: STANDARD_BARREL_WIDTH },
}

/** A barrel with so many litres in it, and what they will weigh when they are dry. */
export function BarrelDrawing({ barrel, litres }: { barrel: Barrel; litres: number }) {
  const { colors } = useAppTheme()
  const band = useId()
  const { path, width } = outlines[getGroupByType(barrel.barrelType)]
  const filled = litres / barrel.getVolumeInLitres()
  const surface = surfaceOf(barrel, litres)
  const kilograms = estimateDryWeightByVolumeInGrams(litres) / 1000
  /** Each line changes its colour when the cocoa has risen behind it. */
  const colorFrom = (level: number) => ({ color: filled >= level ? colors.onPrimary : colors.onPrimaryContainer })

  return (
    <View style={{ width, height: HEIGHT }}>
      <Svg width={width} height={HEIGHT} viewBox={`0 0 ${width} ${HEIGHT}`} aria-hidden>
        <Defs>
          <ClipPath id={band}>
            <Rect x={0} y={surface} width={width} height={HEIGHT - surface} />
          </ClipPath>
        </Defs>
        {/* In the sun, the faint fill alone would not be seen. */}
        <Path d={path} fill="none" stroke={colors.outlineVariant} strokeWidth={3} />
        <Path d={path} fill={colors.primary} clipPath={`url(#${band})`} />
        <Path
          d={path}
          fill={colors.secondaryContainer}
          fillOpacity={0.3}
          stroke={colors.secondaryContainer}
          strokeWidth={0.5}
        />
      </Svg>
      <View style={styles.texts}>
        <Text variant="headlineLarge" style={colorFrom(0.7)}>
          {t('common.liters', { count: litres })}
        </Text>
        <Text variant="headlineLarge" style={colorFrom(0.6)}>
          {APPROXIMATE_MARK}
          {t('common.weight', { count: kilograms })}
        </Text>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  texts: { position: 'absolute', inset: 0, justifyContent: 'center', alignItems: 'center' },
})
