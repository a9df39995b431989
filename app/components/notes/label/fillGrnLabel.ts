/*
 * Turns a note and its loaded sources into the finished texts of a printed label. Totals are taken
 * over all harvests, while `plotsOf` gathers the harvests by plot and sums up their barrels.
 * Nothing is loaded here: the caller brings the sources, the date as text, and who prints it and
 * where.
 */
import { estimateDryWeightByVolumeInGrams, type Grn } from '@/domain/collection'
import { type Facility, QrCodeParser } from '@/domain/kernel'
import type { Farm } from '@/domain/registry'
import {
  BARRELS_HEADER,
  type GrnLabelData,
  type GrnLabelPlot,
  shortId,
  spread,
  summariseBarrels,
} from '../../printing/grn-label'
import { amountText } from '../amountText'
import { GRN_COMPANY, GRN_FOOTER } from './company'
import type { GrnHarvest, GrnLabelSources } from './grnLabelSources'

type GrnPrinting = {
  signature: string | undefined
  /** When the note was signed, as the label says it. */
  date: string
  /** Where and by whom it is printed. */
  facility: Facility | undefined
  userName: string
}

/** Puts a note into the words of its label. */
export const fillGrnLabel = (
  { id, pricePerDryKg }: Grn,
  { harvests, farmer, farms, villageName }: GrnLabelSources,
  { signature, date, facility, userName }: GrnPrinting,
): GrnLabelData => {
  const litres = harvests.reduce((total, { volumeInLiters }) => total + volumeInLiters, 0)
  // The estimate comes in grams. 180 litres give 59,400 g, so 59.4 kg.
  const dryKg = estimateDryWeightByVolumeInGrams(litres) / 1000
  // The price is worked out from the unrounded weight, and the two decimals are for display: 59.4
  // kg at 1500.50 give 89129.70. Names that are missing become empty texts.
  return {
    company: GRN_COMPANY,
    grnId: id,
    date,
    branch: oneLine(facility?.name),
    product: 'Wet cocoa',
    region: oneLine(facility?.region?.name),
    village: oneLine(villageName),
    farmerName: oneLine(farmer.name.getFullName()),
    momo: farmer.phoneNumber.toStringWithoutPlusPrefix(),
    farmerId: shortId(farmer.id),
    evacuatedBy: oneLine(userName),
    plots: plotsOf(harvests, farms),
    totalDryWeight: spread('Total dry weight eq.:', `${dryKg.toFixed(2)} kg`),
    pricePerKg: spread('Price per kg:', amountText(pricePerDryKg)),
    totalPrice: amountText(pricePerDryKg.times(dryKg)),
    footer: GRN_FOOTER,
    signature,
    qrPayload: QrCodeParser.build({ qrCodeType: 'grn', grnId: id, pricePerDryKg }),
  }
}

/** A line break in a name would begin a new line of the label, where "#" commands the layout. */
const oneLine = (text = '') => text.replace(/[\r\n]+/g, ' ')

const plotsOf = (harvests: readonly GrnHarvest[], farms: readonly Farm[]): GrnLabelPlot[] => {
  // A set keeps the order of first appearance, so harvests from hill, river and hill give two
  // plots, with hill first.
  const plotIds = [...new Set(harvests.map(({ plotId }) => plotId))]
  return plotIds.map(plotId => {
    const ofPlot = harvests.filter(harvest => harvest.plotId === plotId)
    // Barrels of several harvests are counted together: 50 and 30 litres, then 50, make one group
    // of two full barrels and one partly filled. A harvest with unknown barrels adds none.
    const { groups, partiallyFilled } = summariseBarrels(ofPlot.flatMap(({ barrels = [] }) => barrels))
    // One harvest with unknown barrels is enough to make `hasBarrels` false for its plot, as the
    // groups would then not add up to its litres. An empty list still counts as known.
    return {
      farmName: oneLine(farms.find(farm => farm.plotId === plotId)?.name),
      plotId: shortId(plotId),
      hasBarrels: ofPlot.every(({ barrels }) => barrels),
      barrelsHeader: BARRELS_HEADER,
      barrelGroups: groups,
      hasPartiallyFilled: partiallyFilled !== undefined,
      partiallyFilled,
    }
  })
}
