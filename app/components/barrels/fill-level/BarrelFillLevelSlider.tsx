import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { VerticalSlider } from '@/app/kit/pickers'
import type { Barrel } from '@/domain/collection'
import { BarrelDrawing, surfaceOf } from './BarrelDrawing'

type BarrelFillLevelSliderProps = { barrel: Barrel; onVolumeChange: (litres: number) => void }

const TRACK_LENGTH = 288

/** The litres that one touch chooses: every 5 of a small barrel, every 10 of a larger one, and a full one. */
const getVolumeSteps = (capacity: number): number[] => {
  const step = capacity <= 25 ? 5 : 10
  const steps = Array.from({ length: Math.floor(capacity / step) }, (_, index) => (index + 1) * step)
  return capacity % step === 0 ? steps : [...steps, capacity]
}

const formatLitres = (count: number) => t('common.liters', { count })

/** Sets how far a barrel is filled, as one sees it. A barrel without a volume begins full. */
export function BarrelFillLevelSlider({ barrel, onVolumeChange }: BarrelFillLevelSliderProps) {
  const { colors } = useAppTheme()
  const capacity = barrel.getVolumeInLitres()
  const [litres, setLitres] = useState(() => Math.max(1, barrel.harvest?.volumeInLiters || capacity))
  const change = (next: number) => {
    setLitres(next)
    onVolumeChange(next)
  }
  return (
    <View style={styles.row}>
      <BarrelDrawing barrel={barrel} litres={litres} />
      <View style={[styles.surface, { top: surfaceOf(barrel, litres) - 1, backgroundColor: colors.primary }]} />
      <VerticalSlider
        label={t('hub.wetWeightDialog.fillLevelLabel')}
        value={litres}
        min={1}
        max={capacity}
        marks={getVolumeSteps(capacity)}
        format={formatLitres}
        length={TRACK_LENGTH}
        onChange={change}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  // Flush at the bottom, the thumb stands beside the surface of the cocoa.
  row: { flexDirection: 'row', alignSelf: 'center', alignItems: 'flex-end', gap: styleTokens.spacing.sm },
  surface: { position: 'absolute', left: 0, right: 48, height: 2 },
})
