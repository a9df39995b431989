import { useState } from 'react'
import {
  BarrelBadge,
  DoubleScanDialog,
  DoubleScanDialogChangeButtonType,
  LeaveFacilityOnPickupDialog,
  ScanList,
  ScanListHeader,
  ScanListItem,
  TotalActionList,
  useDoubleScanController,
  useLeaveFacilityOnPickupController,
} from '@/app/components/barrels'
import { CustomButton } from '@/app/components/buttons'
import { ButtonRow } from '@/app/components/buttons/ButtonRow'
import { Barrel, BarrelCollection, type BarrelType, registerBarrelPackage } from '@/domain/collection'
import { Row, Section } from './Section'

// There is no client here that would have done it.
registerBarrelPackage()

const makeBarrel = (labelNumber: string, barrelType: BarrelType, volumeInLiters?: number): Barrel => {
  const fullId = { entityType: 'Barrel', entityId: labelNumber, tenantId: '', facilityId: '' }
  const harvest = volumeInLiters && { volumeInLiters, farmerId: '', plotId: '', pickedUpBy: '' }
  return Object.assign(new Barrel(fullId), {
    labelNumber,
    barrelType,
    rfidTagStatus: 'OK',
    contentsStatus: harvest ? 'filled' : 'empty',
    ...(harvest && { harvest }),
  })
}

const barrels = [
  makeBarrel('000412', 'standard', 50),
  makeBarrel('000077', 'small', 25),
  makeBarrel('001024', 'standard2', 45),
] as const

export function BarrelPieces() {
  const [scanned, setScanned] = useState<Barrel>()
  const doubleScan = useDoubleScanController()
  const leaving = useLeaveFacilityOnPickupController()
  const list = new BarrelCollection(barrels)
  const askTwice = () =>
    doubleScan.open({ barrel: barrels[0], changeButton: DoubleScanDialogChangeButtonType.ChangeFillLevel })

  return (
    <Section title="Barrels">
      <Row>
        <BarrelBadge type="small" />
        <BarrelBadge type="standard" />
        <BarrelBadge group="small" variant="bordered" />
      </Row>
      <ScanListItem barrel={barrels[1]} withContentsStatus withRfidTagStatus />
      <ScanListHeader type="other" title="Scan tumbler NFC" hint="Place your phone over the tag." />
      <ScanList
        barrels={list}
        scannedBarrel={scanned}
        withVolume="harvest"
        withWeight="dry"
        editable
        scrollable={false}
      />
      <ButtonRow>
        <CustomButton
          label="Scan"
          variant="secondary"
          onPress={() => setScanned(scanned === barrels[2] ? barrels[1] : barrels[2])}
        />
        <CustomButton label="Scan twice" variant="secondary" onPress={askTwice} />
        <CustomButton label="Leave" variant="secondary" onPress={() => leaving.open({ barrelsCount: 3 })} />
      </ButtonRow>
      <TotalActionList
        barrels={list}
        withDetails
        withVolume="harvest"
        withWeight="dry"
        confirmCtaLabel="Confirm Pickup"
        onConfirm={() => setScanned(undefined)}
      />
      <DoubleScanDialog controller={doubleScan} />
      <LeaveFacilityOnPickupDialog controller={leaving} />
    </Section>
  )
}
