import { useSentry } from '@/app/frame/crash-reports'
import { useFormatDate } from '@/app/frame/dates'
import { useLoader } from '@/app/frame/queries'
import { type FacilityUser, useSdk } from '@/client'
import type { Barrel } from '@/domain/collection'
import { combineAsync, NotFound, ok, okAsync } from '@/domain/kernel'
import type { Farm, Farmer } from '@/domain/registry'

type Origin = { farmer?: Farmer; farm?: Farm; pickedUpBy?: FacilityUser; error?: Error }

/**
 * Whose cocoa is in a barrel, and who brought it. It is known as a whole or not at all: a driver of another facility, for
 * one, is nobody here, and that is no fault to report.
 */
export const useBarrelOrigin = (barrel?: Barrel) => {
  const sdk = useSdk()
  const { ago } = useFormatDate()
  const { capture } = useSentry('useBarrelOrigin')
  const { result, isCurrent } = useLoader<Origin>(
    {},
    {
      name: 'useBarrelOrigin',
      initial: {},
      key: [barrel],
      read: () => {
        if (!barrel?.harvest) return okAsync({})
        return combineAsync(
          barrel.getHarvestFarmer(),
          barrel.getHarvestFarm(),
          sdk.client.getFacilityUser(barrel.pickedUpBy ?? ''),
        )
          .map(([farmer, farm, pickedUpBy]): Origin => ({ farmer, farm, pickedUpBy }))
          .orElse(error => {
            if (!(error instanceof NotFound)) capture(error, { section: 'load', barrelId: barrel.id })
            return ok({ error })
          })
      },
    },
  )

  return {
    // The origin of the barrel before must not show under this one for a moment.
    ...(isCurrent && result),
    isLoading: barrel !== undefined && !isCurrent,
    timeInBarrel: ago(barrel?.pickedUpAt, { precision: 'long' }),
    harvestQualityStatus: barrel?.harvest?.quality?.status,
    harvestQualityNotes: barrel?.harvest?.quality?.note,
  }
}
