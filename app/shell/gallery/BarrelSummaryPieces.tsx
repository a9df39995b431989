/*
 * Shows the components that sum up barrels: type selection, totals, progress of a scan and the
 * badges for a note's status. Nearly all values are fixed, and only the type selection reacts to a
 * press, through the one piece of state here.
 */
import { useState } from 'react'
import { Text } from 'react-native-paper'
import { BarrelTypeSelection } from '@/app/components/barrels/BarrelTypeSelection'
import { HubCheckInProgressBar, ScanProgressPanel } from '@/app/components/barrels/scan-progress'
import { HarvestsTotals, TotalsSummary } from '@/app/components/barrels/summary'
import { GrnStatusBadge } from '@/app/components/notes'
import { BarrelFilledImage, DirtyBarrelImage } from '@/app/kit/pictures'
import type { BarrelType } from '@/domain/collection'
import { Section } from './Section'

/**
 * Stands in where a component should be pressable but the press has nothing to do.
 */
const nothing = () => {}

export function BarrelSummaryPieces() {
  // Starts undefined, so the selection is first seen with no type chosen.
  const [type, setType] = useState<BarrelType>()
  // The progress panel gets 450 of 1500, which is 30 percent, while its count is 0. The badge
  // appears three times: not manual, manual with a number, and manual with the number still
  // absent.
  return (
    <Section title="Summaries">
      <BarrelTypeSelection selectedType={type} onSelect={setType} />
      <HarvestsTotals
        image={BarrelFilledImage}
        barrelsCount={38}
        volumeInLiters={1810.5}
        wetWeightInKg={1992.4}
        dryWeightInKg={597.5}
      />
      <TotalsSummary image={DirtyBarrelImage} total={4} items={[{ title: 'Standard', count: 4 }]} />
      <HubCheckInProgressBar
        farmerName="Nana Akosua Boateng-Mensah"
        farmName="Plot behind the old mill, Konongo"
        totalBarrelsCount={12}
        scannedBarrelsCount={5}
        onBarrelsPress={nothing}
      />
      <ScanProgressPanel
        info={<Text variant="bodyLarge">Tumbler 07</Text>}
        count={0}
        maxValue={1500}
        currentValue={450}
        progressLabel="L"
      />
      <GrnStatusBadge isManual={false} onPress={nothing} />
      <GrnStatusBadge isManual manualNumber="004711" />
      <GrnStatusBadge isManual />
    </Section>
  )
}
