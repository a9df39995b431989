/*
 * Turns one source of barrels, and the list that shows it, into the texts of a card. The context
 * picks the labels and the wording of a passed time, the group gives time, place and note, and the
 * barrels of all subgroups are joined for the count and the totals. What the group doesn't know
 * becomes undefined, so a card can still be drawn from the rest.
 */
import {
  approximateMark,
  calculateVolumeTotalLitres,
  calculateWeightTotalGrams,
  TOTALS_SEPARATOR,
  toKg,
  type WhichVolume,
  type WhichWeight,
} from '@/app/components/barrels'
import { type TextKey, t } from '@/app/core/texts'
import { useFormatDate } from '@/app/frame/dates'
import { BarrelCollection } from '@/domain/collection'
import { FARM_HARVEST_GRADE_DOMESTIC } from '@/domain/kernel'
import { type BarrelSource, type BarrelSourceGroup, BarrelSourceType, BarrelsSourceContext } from './vocabulary'

type SourceItemOptions = {
  source: BarrelSource
  sourceContext: BarrelsSourceContext
  isFilled: boolean
  withVolume: WhichVolume
  withWeight?: WhichWeight
}

type Labels = { time: TextKey; from: TextKey }

const timeAndFrom: Labels = { time: 'general.barrelsSourceItem.time', from: 'general.barrelsSourceItem.from' }
/**
 * The Record type asks for an entry for each context, so a new context doesn't compile until it
 * has labels. In the entries that spread timeAndFrom, the label of their own must come after the
 * spread, or it would be overwritten.
 */
const labelsOf: Record<BarrelsSourceContext, Labels> = {
  [BarrelsSourceContext.BarrelsAtFarmer]: {
    time: 'general.barrelsSourceItem.inUseSince',
    from: 'general.barrelsSourceItem.deliveredBy',
  },
  [BarrelsSourceContext.BarrelsInCar]: timeAndFrom,
  [BarrelsSourceContext.BarrelsDeliveredOnTrip]: { ...timeAndFrom, from: 'general.barrelsSourceItem.to' },
  [BarrelsSourceContext.BarrelsToCheckIn]: timeAndFrom,
  [BarrelsSourceContext.BarrelsInFermentation]: { ...timeAndFrom, time: 'general.barrelsSourceItem.timeInBarrels' },
}

/** What a card says of its barrels. */
export const useBarrelsSourceItem = ({
  source: { group, subgroups },
  sourceContext,
  isFilled,
  withVolume,
  withWeight,
}: SourceItemOptions) => {
  const { ago, formatDate } = useFormatDate()
  // Filled barrels at a farmer get the plain labels instead of "in use since" and "delivered by".
  // In the other contexts isFilled leaves the labels alone and only decides whether the note is
  // looked up.
  const isFilledAtFarmer = isFilled && sourceContext === BarrelsSourceContext.BarrelsAtFarmer
  const labels = isFilledAtFarmer ? timeAndFrom : labelsOf[sourceContext]
  const isFermenting = sourceContext === BarrelsSourceContext.BarrelsInFermentation
  const isInHub = isFermenting || sourceContext === BarrelsSourceContext.BarrelsToCheckIn
  // These options count only for a group with timeAgo; the others show a formatted date.
  const agoOptions = isFermenting ? ({ precision: 'long' } as const) : { withAgoLabel: true }

  // The count and both totals read this one joined collection, so they agree when several plots
  // share the source.
  const barrels = new BarrelCollection(subgroups.flatMap(subgroup => subgroup.barrels.exportArray()))
  // Without withWeight this is an empty string, and the total ends after the litres. With it, two
  // decimals are kept even when they are zero: 12.5 reads as 12.50 kg.
  const weight = withWeight
    ? `${TOTALS_SEPARATOR}${approximateMark(withWeight)}${toKg(calculateWeightTotalGrams(barrels, withWeight)).toFixed(2)} kg`
    : ''
  return {
    timeLabel: t(labels.time),
    time: group.timeAgo ? ago(group.time, agoOptions) : formatDate(group.time),
    fromLabel: t(labels.from),
    location: locationOf(group),
    plotLocation: isInHub && group.type === BarrelSourceType.Farm ? group.farm?.name : undefined,
    isDomestic: group.type === BarrelSourceType.Farm && group.grade === FARM_HARVEST_GRADE_DOMESTIC,
    grn: isFilled ? grnOf(group) : undefined,
    barrelCountLabel: t('common.barrels', { count: barrels.length }),
    totalNumberLabel: `${calculateVolumeTotalLitres(barrels, withVolume)} L${weight}`,
  }
}

/**
 * The two early returns narrow the union, so the last line serves both farmer and farm groups. A
 * facility or farmer that isn't known gives undefined.
 */
const locationOf = (group: BarrelSourceGroup): string | undefined => {
  if (group.type === BarrelSourceType.Facility) {
    return group.facility && t('common.facilityWithName', { facility: group.facility.name })
  }
  if (group.type === BarrelSourceType.Driver) return group.userName
  return group.farmer?.name.getFullName()
}

/** The goods received note that covers a group, as its screen wants to know it. */
export const grnOf = (group: BarrelSourceGroup): { grnId: string; farmerId: string } | undefined => {
  // The farmer is read from the note itself, so a grnId without its grn gives undefined here.
  if (group.type === BarrelSourceType.Farmer && group.grn) {
    return { grnId: group.grn.id, farmerId: group.grn.farmerId }
  }
  // A farm group carries both ids, so the note itself isn't needed; if either id is missing there
  // is no result.
  if (group.type === BarrelSourceType.Farm && group.grnId && group.farmerId) {
    return { grnId: group.grnId, farmerId: group.farmerId }
  }
  return undefined
}
