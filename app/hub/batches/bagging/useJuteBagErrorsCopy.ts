import { t } from '@/app/core/texts'
import { reasonOf } from '@/app/frame/refusals'
import {
  JuteBagContentsDuplicate,
  JuteBagContentsStatusMismatch,
  JuteBagHarvestGradeMismatch,
  JuteBagStatusMismatch,
} from '@/domain/processing'

/** The sentence has named the bag already. */
const reasonNotToAdd = (error: Error): string => {
  if (error instanceof JuteBagStatusMismatch) return t('general.juteBags.error.status')
  if (error instanceof JuteBagContentsStatusMismatch) return t('general.juteBags.error.contentsStatus')
  if (error instanceof JuteBagHarvestGradeMismatch) return t('general.juteBags.error.grade')
  if (error instanceof JuteBagContentsDuplicate) return t('general.juteBags.error.duplicate')
  return reasonOf(error)
}

/** Why a batch can't go into a bag, in the words of whoever stands before it. */
export const cannotAddError = (error: Error): string =>
  t('general.juteBags.error.cannotAdd', { reason: reasonNotToAdd(error) })

export const useJuteBagErrorsCopy = () => ({ cannotAddError })
