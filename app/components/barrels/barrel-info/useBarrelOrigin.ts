import { useEffect, useState } from 'react'
import { useFormatDate } from '@/app/frame/dates'
import { type FacilityUser, useSdk } from '@/client'
import type { Barrel } from '@/domain/collection'
import { combineAsync } from '@/domain/kernel'
import type { Farm, Farmer } from '@/domain/registry'

type Origin = { farmer?: Farmer; farm?: Farm; pickedUpBy?: FacilityUser; error?: Error }

/** Whose cocoa is in a barrel, and who brought it. It is known as a whole or not at all. */
export const useBarrelOrigin = (barrel?: Barrel) => {
  const sdk = useSdk()
  const { ago } = useFormatDate()
  const [loaded, setLoaded] = useState<{ barrel: Barrel; origin: Origin }>()

  useEffect(() => {
    if (!barrel) return
    let isCurrent = true
    const keep = (origin: Origin) => {
      if (isCurrent) setLoaded({ barrel, origin })
    }
    void combineAsync(
      barrel.getHarvestFarmer(),
      barrel.getHarvestFarm(),
      sdk.client.getFacilityUser(barrel.pickedUpBy ?? ''),
    ).match(
      ([farmer, farm, pickedUpBy]) => keep({ farmer, farm, pickedUpBy }),
      error => keep({ error }),
    )
    return () => {
      isCurrent = false
    }
  }, [barrel, sdk])

  // The origin of the barrel before must not show under this one for a moment.
  const origin = loaded?.barrel === barrel ? loaded?.origin : undefined
  return {
    ...origin,
    isLoading: barrel !== undefined && !origin,
    timeInBarrel: ago(barrel?.pickedUpAt, { precision: 'long' }),
    harvestQualityStatus: barrel?.harvest?.quality?.status,
    harvestQualityNotes: barrel?.harvest?.quality?.note,
  }
}
