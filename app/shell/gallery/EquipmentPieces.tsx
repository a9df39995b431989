/*
 * Shows lists of drying tables and tumblers, for browsing and for choosing, along with the slider
 * for table sections. The equipment is made up once at import and shared by all lists. One bottom
 * sheet serves four buttons: each opens it with a name, and that name decides which list is
 * rendered inside. What is chosen in a list lives in the small components at the end, not in the
 * equipment objects, which stay unchanged.
 */
import { useState } from 'react'
import { StyleSheet } from 'react-native'
import type { DryingTableFlash, DryingTableSelection } from '@/app/components/drying-tables'
import { DryingTableSectionSlider, DryingTablesList, DryingTablesListMode } from '@/app/components/drying-tables'
import { type TumblerFlash, TumblersList, TumblersListMode } from '@/app/components/tumblers'
import { styleTokens } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { BottomSheet, SheetHeader, useModalController } from '@/app/kit/sheets'
import {
  DryingTable,
  type DryingTableSection,
  type DryingTableSectionSizeType,
  type DryingTableStatus,
  registerDryingTablePackage,
  registerTumblerPackage,
  Tumbler,
  type TumblerStatus,
} from '@/domain/processing'
import { Section } from './Section'

// There is no client here that would have done it.
registerDryingTablePackage()
registerTumblerPackage()

const idOf = (entityType: string, entityId: string) => ({ entityType, entityId, tenantId: '', facilityId: '' })

/**
 * The sizes given are the sections in use. The status isn't worked out from them, so the two have
 * to be kept in agreement by hand: 1/2 + 3/8 + 1/8 fills table 03, hence 'busy', while 1/2 alone
 * leaves table 02 'partially-available'.
 */
const makeTable = (labelNumber: string, status: DryingTableStatus, ...sizes: DryingTableSectionSizeType[]) => {
  // Batch ids count up from 1 within each table, so table 03 holds batches '1', '2' and '3', and
  // the first section of any table belongs to batch '1'.
  const busySections: DryingTableSection[] = sizes.map((sizeType, index) => ({ sizeType, batchId: String(index + 1) }))
  return Object.assign(new DryingTable(idOf('DryingTable', labelNumber)), { labelNumber, status, busySections })
}
/**
 * Without a batchId the tumbler holds no batch; only the busy one below is given one.
 */
const makeTumbler = (labelNumber: string, status: TumblerStatus, batchId?: string) =>
  Object.assign(new Tumbler(idOf('Tumbler', labelNumber)), { labelNumber, status, batchId, volumeInLitres: 1500 })

/**
 * The first and last table have names of their own because TableChoice pretends to read their
 * tags, one at each end of the list.
 */
const firstTable = makeTable('01', 'available')
const lastTable = makeTable('12', 'available')
const tables = [
  firstTable,
  makeTable('02', 'partially-available', '1/2'),
  makeTable('03', 'busy', '1/2', '3/8', '1/8'),
  makeTable('04', 'unavailable'),
  makeTable('05', 'partially-available', '2/3'),
  ...['06', '07', '08', '09', '10', '11'].map(labelNumber => makeTable(labelNumber, 'available')),
  lastTable,
]
const tumblers = [
  makeTumbler('01', 'available'),
  makeTumbler('02', 'busy', '1'),
  makeTumbler('03', 'available'),
  makeTumbler('04', 'unavailable'),
]
/**
 * Keyed by batch id and shared by tables and tumblers. Batch '3', on the last section of table 03,
 * has no label here, so the lists also meet an id they can't look up.
 */
const batchLabels = new Map([
  ['1', '02 — 2025-05-12'],
  ['2', '11 — 2025-05-14'],
])
/**
 * Tumbler 03 is 'available' by status and yet listed as used, so being used is a separate matter
 * from the status. TumblerChoice answers a press on it with a refusal.
 */
const usedTumblerIds = new Set(['03'])
const smallerSizes: DryingTableSectionSizeType[] = ['1/8', '1/6', '1/4', '1/3', '3/8']

type Shown = 'tables' | 'tumblers' | 'allTables' | 'allTumblers'

/** Lists of equipment, each in a sheet, and the slider by itself. */
export function EquipmentPieces() {
  // The value passed to open comes back as sheet.data and picks the content below. A new kind of
  // content needs a name in Shown, a button and a branch in the sheet.
  const sheet = useModalController<Shown>()
  const close = () => sheet.resolve()
  const [sizeType, setSizeType] = useState<DryingTableSectionSizeType>('1/2')
  return (
    <Section title="Tumblers and drying tables">
      <DryingTableSectionSlider
        aria-label="Section"
        value={sizeType}
        sizeTypes={smallerSizes}
        busySize={1 / 4}
        onChange={setSizeType}
      />
      <ButtonRow>
        <CustomButton label="Choose tables" variant="secondary" onPress={() => void sheet.open('tables')} />
        <CustomButton label="Choose tumbler" variant="secondary" onPress={() => void sheet.open('tumblers')} />
      </ButtonRow>
      <ButtonRow>
        <CustomButton label="All tables" variant="secondary" onPress={() => void sheet.open('allTables')} />
        <CustomButton label="All tumblers" variant="secondary" onPress={() => void sheet.open('allTumblers')} />
      </ButtonRow>
      <BottomSheet isOpen={sheet.isOpen} bottomSheetRef={sheet.ref} onBack={close} scrolls={false}>
        <SheetHeader title="Equipment" onClose={close} />
        {sheet.data === 'tables' && <TableChoice />}
        {sheet.data === 'tumblers' && <TumblerChoice />}
        {sheet.data === 'allTables' && (
          <DryingTablesList
            dryingTables={tables}
            mode={DryingTablesListMode.Browse}
            batchLabels={batchLabels}
            onSelect={close}
          />
        )}
        {sheet.data === 'allTumblers' && (
          <TumblersList tumblers={tumblers} mode={TumblersListMode.Browse} batchLabels={batchLabels} onSelect={close} />
        )}
      </BottomSheet>
    </Section>
  )
}

/**
 * Choosing tables works as a toggle: a press on a chosen table removes it, a press on another adds
 * it with a default size. Picking a section goes straight to choose with that size. The state
 * belongs to this component, so it is gone once the sheet renders something else.
 */
function TableChoice() {
  const [selection, setSelection] = useState<DryingTableSelection>(new Map())
  const [flash, setFlash] = useState<DryingTableFlash>()
  // Without a size the first available one is taken. If a table has none available, sizeType is
  // undefined and the table ends up outside the selection.
  const choose = (table: DryingTable, sizeType = table.getAvailableSizeTypes()[0]) => {
    // The table's old entry is dropped before the new one is added, so a table has one size at
    // most, and changing its size moves it to the end of the map.
    const others = [...selection].filter(([id]) => id !== table.id)
    // A new Map is needed for each change: React compares state by reference, so adding to the
    // existing one wouldn't render the list again.
    setSelection(new Map(sizeType ? [...others, [table.id, sizeType]] : others))
  }
  // The nonce goes up with each reading, 1 for the first and 2 for the next. Without it, two
  // readings of the same table would carry equal values and couldn't be told apart.
  const read = (table: DryingTable, isAccepted: boolean) =>
    setFlash({ dryingTableId: table.id, isAccepted, nonce: (flash?.nonce ?? 0) + 1 })
  return (
    <>
      <DryingTablesList
        dryingTables={tables}
        selection={selection}
        flash={flash}
        onSelect={table =>
          selection.has(table.id)
            ? setSelection(new Map([...selection].filter(([id]) => id !== table.id)))
            : choose(table)
        }
        onSelectSection={choose}
        style={styles.list}
      />
      <ButtonRow>
        <CustomButton label="Read 01" variant="secondary" onPress={() => read(firstTable, true)} />
        <CustomButton label="Read 12" variant="secondary" onPress={() => read(lastTable, false)} />
      </ButtonRow>
    </>
  )
}

/**
 * Unlike the tables, only one tumbler can be chosen: the next press replaces it, and there is no
 * way to choose none again.
 */
function TumblerChoice() {
  const [tumbler, setTumbler] = useState<Tumbler>()
  const [flash, setFlash] = useState<TumblerFlash>()
  return (
    <TumblersList
      tumblers={tumblers}
      selectedTumblerId={tumbler?.id}
      usedTumblerIds={usedTumblerIds}
      batchLabels={batchLabels}
      flash={flash}
      onSelect={next => {
        // The press selects the tumbler whether or not it is used. Only the flash makes the
        // difference: 01 is accepted, 03 is refused because its id is in usedTumblerIds.
        setTumbler(next)
        setFlash({ tumblerId: next.id, isAccepted: !usedTumblerIds.has(next.id), nonce: (flash?.nonce ?? 0) + 1 })
      }}
    />
  )
}

/**
 * Limits the height of the table list, so the buttons that read a tag keep their place below it in
 * the sheet.
 */
const styles = StyleSheet.create({ list: { maxHeight: 340, marginBottom: styleTokens.spacing.md } })
