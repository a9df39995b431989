/*
 * Joins the general tag list with the paged loading of barrels. `useTagList` supplies the filter,
 * the search text and whether to load at all; from these the pager gets its request and its
 * settled, trimmed search.
 */
import { useMemo } from 'react'
import { usePagedBarrels, useSdkBarrels } from '@/app/components/barrels'
import { useSettled } from '@/app/frame/queries'
import { Barrel, BarrelId, barrelLabelNumber } from '@/domain/collection'
import { RFID_TAG_TYPE_BARREL } from '@/domain/kernel'
import { useTagList } from '../lists/useTagList'
import type { BarrelRegistration } from './RegisterBarrelDialog'

/**
 * The number is turned into a label first; if it does not fit, the error is passed on and nothing
 * is registered.
 */
const registerBarrel = ({ labelNumber, barrelType }: BarrelRegistration) =>
  barrelLabelNumber(labelNumber).asyncAndThen(number =>
    Barrel.register(BarrelId.generate(), { labelNumber: number, barrelType, isRfidTagReady: false }),
  )

/** The barrels of the facility and their tags. */
export const useNfcBarrels = () => {
  const list = useTagList<Barrel, BarrelRegistration>({
    tagType: RFID_TAG_TYPE_BARREL,
    findByLabelNumber: useSdkBarrels().findBarrelByLabelNumber,
    register: registerBarrel,
  })
  const { filter, loaderOptions } = list
  // Memoised so that the pager sees a new request only when the filter changes.
  const request = useMemo(() => ({ query: filter }), [filter])

  return {
    list,
    barrels: usePagedBarrels(loaderOptions.runWhen ? request : undefined, useSettled(list.search.trim())),
  }
}
