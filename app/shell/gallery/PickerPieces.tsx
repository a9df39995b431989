/*
 * Shows the fill level slider for two barrels and the wheel for the waiting time, with the value
 * each reports written below.
 */
import { useState } from 'react'
import { Text } from 'react-native-paper'
import { BarrelFillLevelSlider } from '@/app/components/barrels/fill-level'
import { TimeAtFarmerPicker } from '@/app/components/barrels/harvest-pickup/TimeAtFarmerPicker'
import type { Barrel } from '@/domain/collection'
import { Section } from './Section'

/** What is set by turning and dragging. */
export function PickerPieces({ standard, small }: { standard: Barrel; small: Barrel }) {
  // Shared by both sliders, so the text shows whichever reported last. It is undefined until then,
  // and React renders that as nothing.
  const [litres, setLitres] = useState<number>()
  const [hours, setHours] = useState<number>()
  return (
    <Section title="Sliders and wheels">
      <BarrelFillLevelSlider barrel={standard} onVolumeChange={setLitres} />
      <Text>Litres: {litres}</Text>
      <BarrelFillLevelSlider barrel={small} onVolumeChange={setLitres} />
      <TimeAtFarmerPicker initialHours={0} onTimeChange={setHours} />
      <Text>Hours waited: {hours}</Text>
    </Section>
  )
}
