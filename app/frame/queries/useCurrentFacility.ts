import { useMemo } from 'react'
import { t } from '@/app/core/texts'
import { useEm } from '@/client'

/** Where the signed-in person works, read anew at every look. */
export const useCurrentFacility = () => {
  const em = useEm()
  return useMemo(
    () => ({
      get facility() {
        return em.getCurrentFacility().unwrapOr(undefined)
      },
      get id() {
        return this.facility?.id
      },
      get facilityLabel() {
        return t('common.facilityWithName', { facility: this.facility?.name })
      },
    }),
    [em],
  )
}
