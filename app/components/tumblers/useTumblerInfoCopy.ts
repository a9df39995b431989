/*
 * Looks up the texts about a tumbler anew with each call of the hook; those that contain a volume
 * or a label are functions awaiting it.
 */
import { t } from '@/app/core/texts'

export const useTumblerInfoCopy = () => ({
  labelNumberLabel: t('general.tumblerInfo.labelNumberLabel'),
  volumeLabel: t('general.tumblerInfo.volumeLabel'),
  statusLabel: t('general.tumblerInfo.statusLabel'),
  volumeValue: (volume: number) => t('general.tumblerInfo.volumeValue', { volume }),
  usedTodayValue: t('general.tumblerInfo.usedTodayValue'),
  busyValue: (label: string) => t('general.tumblerInfo.busyValue', { label }),
})
