/*
 * Collects the texts of the batch progress screen: fixed labels looked up by key, and small
 * functions for texts that depend on a value. Labels and formats for totals and bag weights are
 * taken from the shared copy hooks, so they read the same here as in the other places that use
 * those hooks. The functions for dates and durations turn a missing result into an empty string,
 * so callers can render what they get without a check.
 */
import { useBatchTotalsCopy } from '@/app/components/batches'
import { useJuteBagLabels } from '@/app/components/jute-bags'
import { t } from '@/app/core/texts'
import { useFormatDate } from '@/app/frame/dates'
import type { CDateTime } from '@/domain/kernel'

/** What is said about a batch on its way from the tumbler into the bags. */
export const useBatchProgressScreenCopy = () => {
  const { ago, formatDate } = useFormatDate()
  const { foreignMatterLabel, defectiveBeansLabel, volumeValue } = useBatchTotalsCopy()
  const { weightValue } = useJuteBagLabels()
  return {
    tumblerLabel: t('hub.batchProgress.tumblerLabel'),
    durationLabel: t('hub.batchProgress.durationLabel'),
    volumeLabel: t('hub.batchProgress.volumeLabel'),
    wetWeightLabel: t('hub.batchProgress.wetWeightLabel'),
    moistureTitle: t('hub.batchProgress.moistureTitle'),
    rejectedWeightsTitle: t('hub.batchProgress.rejectedWeightsTitle'),
    foreignMatterLabel,
    defectiveBeansLabel,
    percentLabel: t('hub.batchProgress.percentLabel'),
    failedToAllocateLabel: t('hub.batchProgress.failedToAllocateLabel'),
    finishBaggingCtaLabel: t('hub.batchProgress.finishBaggingCta'),
    recordMoistureCtaLabel: t('hub.batchProgress.recordMoistureCta'),
    recordRejectedWeightsCtaLabel: t('hub.batchProgress.recordRejectedWeightsCta'),
    moistureHistoryCtaLabel: t('hub.batchProgress.moistureHistoryCta'),
    moveToDryingCtaLabel: t('hub.batchProgress.moveToDryingCta'),
    moveToBaggingCtaLabel: t('hub.batchProgress.moveToBaggingCta'),
    failedToLoadLabel: t('hub.batchProgress.failedToLoadLabel'),
    viewDetailsLabel: t('hub.batchProgress.menu.viewDetails'),
    shrinkSectionLabel: t('hub.batchProgress.menu.shrinkSection'),
    batchQrCodeLabel: t('hub.batchProgress.menu.batchQrCode'),
    markDomesticLabel: t('hub.batchProgress.menu.markDomestic'),
    qrCodeTitle: t('hub.batchProgress.qrCodeTitle'),
    /** Empty for a date that can't be read. */
    sinceLabel(date?: CDateTime): string {
      // The pattern gives month, two-digit day and 24-hour time without the year, such as Mar 05,
      // 14:30. The formatted date is tested before it goes into the sentence, as otherwise the
      // words around it would stand there without a date.
      const formatted = formatDate(date, 'LLL dd, HH:mm')
      return formatted ? t('hub.batchProgress.sinceLabel', { date: formatted }) : ''
    },
    // Only null and undefined are replaced, so the caller gets a string in each case.
    durationValue: (date?: CDateTime): string => ago(date, { precision: 'long' }) ?? '',
    volumeValue,
    wetWeightValue: weightValue,
    // The count only chooses between two texts and isn't passed into them: 2 takes the plural, 1
    // and also 0 take the singular.
    tablesLabel: (count: number) => t(count > 1 ? 'hub.batchProgress.tablesLabel' : 'hub.batchProgress.tableLabel'),
    failedToSubmitLabel: (reason: string) => t('hub.batchProgress.failedToSubmitLabel', { reason }),
    // The number goes into the text as it was measured, without rounding here.
    moistureValue: (value: number) => t('hub.batchProgress.moistureValue', { value }),
  }
}
