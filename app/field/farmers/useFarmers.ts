/*
 * Joins the search text, the paged list and the farmer dialog into one object for the farmers
 * screen. What is typed goes straight back to the input, but reaches the list only through
 * useSettled. Choosing a farmer opens the dialog, and its answer decides whether the barrels of
 * that farmer are shown next.
 */
import { useIsFocused } from '@react-navigation/native'
import { useState } from 'react'
import {
  FarmerInfoDialogResult,
  farmersListCopy,
  useFarmerInfoController,
  usePagedFarmers,
} from '@/app/components/farmers'
import { navigate, ROUTES } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { useScreenGuard } from '@/app/frame/guard'
import { useSettled } from '@/app/frame/queries'
import { useIsOnlineUnlessInField } from '@/app/frame/sync'
import type { Farmer } from '@/domain/registry'

/** The look-up of farmers and of the barrels that stand there. */
export const useFarmers = () => {
  const isOnline = useIsOnlineUnlessInField()
  const guard = useScreenGuard({ isOnline: false, requestGeolocation: false })
  const [searchText, setSearchText] = useState('')
  const farmers = usePagedFarmers({ nameFilter: useSettled(searchText), runWhen: useIsFocused() })
  const farmerInfo = useFarmerInfoController()

  const look = async (farmer: Farmer) => {
    const answer = await farmerInfo.open({ farmer, withBarrels: true, isOnline })
    // An answer other than ViewBarrels changes no route, so the user stays on the list with the
    // search text kept.
    if (answer === FarmerInfoDialogResult.ViewBarrels) navigate(ROUTES.BARRELS_AT_FARMER, { farmerId: farmer.id })
  }

  return {
    copy: useFarmersScreenCopy(searchText !== ''),
    guard,
    searchText,
    setSearchText,
    farmers,
    farmerInfo,
    // The list gets a plain callback: void drops the promise, which settles only after the dialog
    // has been answered.
    look: (farmer: Farmer) => void look(farmer),
  }
}

const useFarmersScreenCopy = (isSearching: boolean) => ({
  title: t('general.farmers.title'),
  list: farmersListCopy(isSearching),
})
