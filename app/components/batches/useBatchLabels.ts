import { t } from '@/app/core/texts'
import { FARM_HARVEST_GRADE_DOMESTIC, type FarmHarvestGrade } from '@/domain/kernel'
import {
  BATCH_LOCATION_TYPE_BAGGED,
  BATCH_LOCATION_TYPE_BAGGING,
  BATCH_LOCATION_TYPE_DRYING_TABLE,
  type BatchLocationType,
  type DryingTableSectionSizeType,
} from '@/domain/processing'
import { batchLabelNumberLabel } from './batchLabelNumberLabel'
import type { TableSection } from './tableSection'

const locationLabel = (type: BatchLocationType): string => {
  if (type === BATCH_LOCATION_TYPE_DRYING_TABLE) return t('general.batch.location.drying')
  if (type === BATCH_LOCATION_TYPE_BAGGING) return t('general.batch.location.bagging')
  if (type === BATCH_LOCATION_TYPE_BAGGED) return t('general.batch.location.bagged')
  return t('general.batch.location.inFermentation')
}

const tableSectionLabel = (label: string, size: DryingTableSectionSizeType): string =>
  t('general.batch.tableSectionLabel', { label, size })

/** How batches are spoken of on every screen. */
export const useBatchLabels = () => ({
  locationLabel,
  gradeLabel: t('general.batch.gradeLabel'),
  gradeValue: (grade: FarmHarvestGrade) =>
    t(grade === FARM_HARVEST_GRADE_DOMESTIC ? 'general.batch.gradeDomestic' : 'general.batch.gradePremium'),
  tumblerTitle: t('general.batch.tumblerTitle'),
  baggingTitle: t('general.batch.baggingTitle'),
  tablesTitle: (count: number) => t(count > 1 ? 'general.batch.tablesTitle' : 'general.batch.tableTitle'),
  tableSectionLabel,
  tableSectionsValue: (sections: readonly TableSection[]) =>
    sections
      .map(({ labelNumber, sectionSizeType: size }) => (size ? tableSectionLabel(labelNumber, size) : labelNumber))
      .join(', '),
  batchLabelNumberLabel,
})
