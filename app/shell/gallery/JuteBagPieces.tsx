/*
 * Shows the jute bag panel, the origin card and the five dialogs that belong to them, all on
 * made-up data. Each dialog has a controller from its own hook, and the dialog is rendered once at
 * the end with that controller. The buttons come from a table of functions, each of which opens
 * one controller with a variation of the sample bag, damage or origin. The dialogs must stay
 * mounted beside the buttons, as opening goes through the controller alone.
 */
import { OriginCard, OriginDialog, useOriginDialogController } from '@/app/components/batches/origins'
import {
  AllJuteBagsDialog,
  JuteBagDialog,
  type JuteBagListItem,
  JuteBagsPanel,
  ReportJuteBagDamageDialog,
  ResolveJuteBagDamageDialog,
  useAllJuteBagsDialogController,
  useJuteBagDialogController,
  useReportJuteBagDamageDialogController,
  useResolveJuteBagDamageDialogController,
} from '@/app/components/jute-bags'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { CDateTime } from '@/domain/kernel'
import { Section } from './Section'

/**
 * Gives an open, weighed, empty bag on Table 04, and changes override any of that because they are
 * spread last. The label number serves as the id too, so it must differ between the items of a
 * list.
 */
const item = (labelNumber: string, changes: Partial<JuteBagListItem>): JuteBagListItem => ({
  juteBagId: labelNumber,
  labelNumber,
  isClosed: false,
  isWeighed: true,
  isDamaged: false,
  isDiscarded: false,
  isShipped: false,
  totalWeightInGrams: 0,
  thisBatchWeightInGrams: 0,
  locationLabel: 'Table 04',
  ...changes,
})
/**
 * One bag for each situation the list has to tell apart: unweighed, damaged, shared with another
 * batch, closed, shipped and discarded.
 */
const juteBags = [
  item('000118', { isWeighed: false }),
  item('000119', { isWeighed: false, totalWeightInGrams: 3_200, isDamaged: true }),
  item('000120', { totalWeightInGrams: 15_700, thisBatchWeightInGrams: 12_500 }),
  item('000121', { isClosed: true, totalWeightInGrams: 55_000, thisBatchWeightInGrams: 55_000, locationLabel: 'B4' }),
  item('07-20250314-001', {
    isClosed: true,
    isShipped: true,
    totalWeightInGrams: 118_400,
    thisBatchWeightInGrams: 118_400,
    locationLabel: 'Shipped',
  }),
  item('000123', { isClosed: true, isDiscarded: true, locationLabel: 'Discarded' }),
]

/**
 * Belongs to batch 2 while the bag below is opened for batch 1, so it is the share of another
 * batch. Its 3,200 g and the 12,500 g of this batch make the 15,700 g that bag 000120 has in the
 * list above.
 */
const row = { juteBagHarvestId: '2', batchId: '2', label: '07 — 2025-03-14', weightInGrams: 3_200 }
const bag = {
  labelNumber: '000120',
  locationLabel: 'Table 04',
  batchId: '1',
  rows: [row],
  isNew: false,
  hasThisBatch: true,
  thisBatchWeightInGrams: 12_500,
  isSealed: false,
  isClosed: false,
}
/**
 * The time is taken once, when the module loads, so it does not move along while the gallery stays
 * open.
 */
const damage = {
  at: CDateTime.now().minus({ hours: 3 }),
  byName: 'Didier Fouda',
  description: 'Torn at the seam, some beans are wet',
}

const harvestDate = CDateTime.fromISO('2025-03-04T09:05:00')
const origin = {
  id: '1',
  farmerId: '1',
  farmerName: 'Amina Ngo',
  farmName: 'Behind the old mill',
  harvestDate,
  volumeInLiters: 120.4,
  weightInGrams: 95_500,
  ph: 5.5,
}

const nothing = () => {}

/** Jute bags and where their cocoa comes from. */
export function JuteBagPieces() {
  const allJuteBags = useAllJuteBagsDialogController()
  const juteBag = useJuteBagDialogController()
  const report = useReportJuteBagDamageDialogController()
  const resolve = useResolveJuteBagDamageDialogController()
  const origins = useOriginDialogController()
  const { labelNumber } = bag
  // Each object is one row of buttons and its keys are the labels. The joined labels, such as
  // New,Weigh,Sealed, are the React key of the row, so two rows must not have the same labels.
  const sheets = [
    {
      // A new bag has to drop everything the sample says about content: the rows, the share of
      // this batch and its weight.
      New: () =>
        juteBag.open({ ...bag, rows: [], isNew: true, hasThisBatch: false, thisBatchWeightInGrams: undefined }),
      Weigh: () => juteBag.open(bag),
      // Sets both flags, as the sample has isClosed and isSealed false and they are separate
      // fields.
      Sealed: () => juteBag.open({ ...bag, isClosed: true, isSealed: true }),
    },
    {
      Damaged: () => juteBag.open({ ...bag, isReadOnly: true, damage }),
      Report: () => report.open({ labelNumber }),
      Resolve: () => resolve.open({ labelNumber: '07-20250314-001' }),
    },
    {
      Bags: () => allJuteBags.open({ juteBags }),
      // The two harvests share a date, and only the first has a grnId, so both cases appear in one
      // dialog.
      Origin: () =>
        origins.open({
          ...origin,
          harvests: [
            { key: '1', harvestDate, grnId: '1' },
            { key: '2', harvestDate },
          ],
        }),
    },
  ]

  return (
    <Section title="Jute bags">
      <JuteBagsPanel
        total={12}
        sealed={7}
        unweighed={2}
        weighedWeightInGrams={412_350}
        onViewAll={() => void allJuteBags.open({ juteBags })}
        onFind={nothing}
        onAdd={nothing}
      />
      <JuteBagsPanel total={3} sealed={3} unweighed={0} weighedWeightInGrams={165_000} onViewAll={nothing} />
      {sheets.map(row => (
        <ButtonRow key={Object.keys(row).join()}>
          {Object.entries(row).map(([label, open]) => (
            <CustomButton key={label} label={label} variant="secondary" onPress={() => void open()} />
          ))}
        </ButtonRow>
      ))}
      <OriginCard origin={origin} onPress={nothing} />
      <AllJuteBagsDialog controller={allJuteBags} />
      <JuteBagDialog controller={juteBag} />
      <ReportJuteBagDamageDialog controller={report} />
      <ResolveJuteBagDamageDialog controller={resolve} />
      <OriginDialog controller={origins} />
    </Section>
  )
}
