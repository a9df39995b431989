/*
 * Supplies the texts for measurements: titles, type names, formatted dates and worded values.
 * metricValueLabel picks the wording by metric type and hands colours on to colorLabel.
 * METRIC_ORDER fixes the order of the types independently of the records.
 */
import { t } from '@/app/core/texts'
import { useFormatDate } from '@/app/frame/dates'
import {
  type CDateTime,
  HARVEST_COLOR_DARK_BROWN,
  HARVEST_COLOR_DARK_BROWN_GRAY_GT1PCT,
  HARVEST_COLOR_GRAY_WHITE,
  HARVEST_SMELL_ACID,
  type HarvestColor,
} from '@/domain/kernel'
import {
  BATCH_METRIC_TYPE_COLOR,
  BATCH_METRIC_TYPE_MOISTURE,
  BATCH_METRIC_TYPE_SMELL,
  BATCH_METRIC_TYPE_TEMPERATURE,
  type BatchMetricItem,
  type BatchMetricType,
} from '@/domain/processing'

/** How the screens list what is measured of a batch. */
export const METRIC_ORDER: readonly BatchMetricType[] = [
  BATCH_METRIC_TYPE_COLOR,
  BATCH_METRIC_TYPE_SMELL,
  BATCH_METRIC_TYPE_MOISTURE,
  BATCH_METRIC_TYPE_TEMPERATURE,
]

/**
 * Any colour not named in a case is worded as light brown, so a new HarvestColor needs a case of
 * its own.
 */
const colorLabel = (color: HarvestColor): string => {
  switch (color) {
    case HARVEST_COLOR_DARK_BROWN:
      return t('general.batchMetrics.color.darkBrown')
    case HARVEST_COLOR_DARK_BROWN_GRAY_GT1PCT:
      return t('general.batchMetrics.color.darkBrownGrayGt1Pct')
    case HARVEST_COLOR_GRAY_WHITE:
      return t('general.batchMetrics.color.grayWhite')
    default:
      return t('general.batchMetrics.color.lightBrown')
  }
}

/**
 * Checking type also narrows value, which is why a colour can go to colorLabel without a cast.
 * Temperature is the default, and any smell other than acid reads as mould.
 */
const metricValueLabel = ({ type, value }: BatchMetricItem): string => {
  switch (type) {
    case BATCH_METRIC_TYPE_COLOR:
      return colorLabel(value)
    case BATCH_METRIC_TYPE_SMELL:
      return t(value === HARVEST_SMELL_ACID ? 'general.batchMetrics.smell.acid' : 'general.batchMetrics.smell.mould')
    case BATCH_METRIC_TYPE_MOISTURE:
      return t('general.batchMetrics.moistureValue', { value })
    default:
      return t('general.batchMetrics.temperatureValue', { value })
  }
}

export const useBatchMetricsCopy = () => {
  const { formatDate } = useFormatDate()
  return {
    historyTitle: t('general.batchMetrics.historyTitle'),
    allFilterLabel: t('general.batchMetrics.allFilter'),
    // A date that formatDate gives nothing for becomes an empty string, so callers always get
    // text.
    recordedAtLabel: (date?: CDateTime | string) => formatDate(date, 'LLL dd, HH:mm') ?? '',
    // The key is built from the type, so each metric type needs a text under this path.
    metricTypeLabel: (type: BatchMetricType) => t(`general.batchMetrics.type.${type}`),
    metricValueLabel,
  }
}
