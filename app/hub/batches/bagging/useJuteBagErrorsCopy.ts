import { t } from '@/app/core/texts'
import {
  JuteBagContentsDuplicate,
  JuteBagContentsStatusMismatch,
  JuteBagHarvestGradeMismatch,
  JuteBagStatusMismatch,
} from '@/domain/processing'

const reasonOf = (error: Error): string => {
  if (error instanceof JuteBagStatusMismatch) return t('general.juteBags.error.status')
  if (error instanceof JuteBagContentsStatusMismatch) return t('general.juteBags.error.contentsStatus')
  if (error instanceof JuteBagHarvestGradeMismatch) return t('general.juteBags.error.grade')
  if (error instanceof JuteBagContentsDuplicate) return t('general.juteBags.error.duplicate')
  return error.message
}

/** Why a batch can't go into a bag, in the words of whoever stands before it. */
export const cannotAddError = (error: Error): string =>
  t('general.juteBags.error.cannotAdd', { reason: reasonOf(error) })

export const useJuteBagErrorsCopy = () => ({ cannotAddError })
