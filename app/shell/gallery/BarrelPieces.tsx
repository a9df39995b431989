/*
 * Shows the barrel components together, fed with a few barrels made up when the module loads. The
 * same barrels go to the lists, the cards and the nested pieces for sheets, pickers and sources,
 * so one change to the sample data shows in all of them. The only state is the barrel scanned
 * last: the Scan button sets it, the scan list receives it, and confirming the total list clears
 * it.
 */
import { useState } from 'react'
import { BarrelBadge, ScanList, ScanListHeader, ScanListItem, TotalActionList } from '@/app/components/barrels'
import { BarrelsAvailableCard, FarmerCard } from '@/app/components/home-cards'
import { CustomButton } from '@/app/kit/buttons'
import { Barrel, BarrelCollection, type BarrelType, registerBarrelPackage } from '@/domain/collection'
import { BarrelSheetPieces } from './BarrelSheetPieces'
import { PickerPieces } from './PickerPieces'
import { Row, Section } from './Section'
import { SourcePieces } from './SourcePieces'

// There is no client here that would have done it.
registerBarrelPackage()

/**
 * The volume decides the rest: with 50 the barrel is filled and carries a harvest of 50 litres,
 * without a volume it is empty and gets no harvest field. A volume of 0 is falsy and so also makes
 * an empty barrel.
 */
const makeBarrel = (labelNumber: string, barrelType: BarrelType, volumeInLiters?: number): Barrel => {
  const fullId = { entityType: 'Barrel', entityId: labelNumber, tenantId: '', facilityId: '' }
  const harvest = volumeInLiters && { volumeInLiters, farmerId: '', plotId: '', pickedUpBy: '' }
  // The fields are assigned onto a real Barrel, not spread into a plain object, so the class's
  // methods stay available to the components.
  return Object.assign(new Barrel(fullId), {
    labelNumber,
    barrelType,
    rfidTagStatus: 'OK',
    contentsStatus: harvest ? 'filled' : 'empty',
    ...(harvest && { harvest }),
  })
}

/**
 * As a const tuple its length is known to the type checker, so barrels[0] to barrels[2] can be
 * passed on as Barrel without a check for undefined.
 */
const barrels = [
  makeBarrel('000412', 'standard', 50),
  makeBarrel('000077', 'small', 25),
  makeBarrel('001024', 'standard2', 45),
] as const
const emptyBarrel = makeBarrel('000030', 'small')
const nothing = () => {}

export function BarrelPieces() {
  // Nothing is scanned at first. The first press on Scan picks barrels[2], the next barrels[1],
  // and so on in turn, so each press changes the scanned barrel.
  const [scanned, setScanned] = useState<Barrel>()
  const list = new BarrelCollection(barrels)

  return (
    <Section title="Barrels">
      <Row>
        <BarrelBadge type="small" />
        <BarrelBadge type="standard" />
        <BarrelBadge group="small" variant="bordered" />
      </Row>
      <BarrelsAvailableCard count={24} label="empty barrels at the facility" onPress={nothing} />
      <FarmerCard name="Amina Ngo" onPress={nothing} />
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
      <CustomButton
        label="Scan"
        variant="secondary"
        onPress={() => setScanned(scanned === barrels[2] ? barrels[1] : barrels[2])}
      />
      <BarrelSheetPieces empty={emptyBarrel} filled={barrels[0]} />
      <PickerPieces standard={barrels[0]} small={barrels[1]} />
      <SourcePieces filled={barrels} empty={emptyBarrel} />
      <TotalActionList
        barrels={list}
        withDetails
        withVolume="harvest"
        withWeight="dry"
        confirmCtaLabel="Confirm Pickup"
        onConfirm={() => setScanned(undefined)}
      />
    </Section>
  )
}
