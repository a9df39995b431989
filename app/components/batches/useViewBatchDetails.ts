import { useSelector } from 'react-redux'
import { navigate, ROUTES } from '@/app/core/routes'
import { HUB_USER_ROLES } from '@/app/core/session'
import { selectActiveRole } from '@/app/core/store'
import { afterSheetClose } from '@/app/kit/sheets'
import type { UserRole } from '@/domain/kernel'
import type { BatchId } from '@/domain/processing'

/** Leads people of the hub from a sheet to a batch that it names. Others get nothing, and see the batch as plain text. */
export const useViewBatchDetails = (closeSheet?: () => unknown) => {
  const isHubUser = HUB_USER_ROLES.includes(useSelector(selectActiveRole) as UserRole)
  if (!isHubUser) return undefined
  return async (batchId: BatchId): Promise<void> => {
    await closeSheet?.()
    await afterSheetClose()
    navigate(ROUTES.HUB_BATCH_DETAILS, { batchId })
  }
}
