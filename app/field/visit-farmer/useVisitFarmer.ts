/*
 * Keeps the state of choosing a farmer: the toggle between list and badge, whether a search is
 * open, and its text. The settled text filters the paged list. Choosing a farmer opens a dialog,
 * and only its confirmation leads to the farmer's screen.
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
import type { Farmer } from '@/domain/registry'

const VisitFarmerToggleValues = { Select: 'select', Scan: 'scan' } as const
type VisitFarmerToggleValue = (typeof VisitFarmerToggleValues)[keyof typeof VisitFarmerToggleValues]

/** The choice of the farmer whom a driver visits next. */
export const useVisitFarmer = () => {
  const isFocused = useIsFocused()
  const guard = useScreenGuard({ isOnline: false, requestGeolocation: false })
  const [toggle, setToggle] = useState<VisitFarmerToggleValue>(VisitFarmerToggleValues.Select)
  const [isSearching, setIsSearching] = useState(false)
  const [searchText, setSearchText] = useState('')
  // An open search outranks the toggle: with Scan selected and isSearching true, this is false and
  // the list is shown.
  const isScanShown = toggle === VisitFarmerToggleValues.Scan && !isSearching
  // Nothing is loaded for a list that cannot be seen, be it behind another screen or replaced by
  // the badge panel.
  const farmers = usePagedFarmers({ nameFilter: useSettled(searchText), runWhen: isFocused && !isScanShown })
  const farmerInfo = useFarmerInfoController()

  const choose = async (farmer: Farmer) => {
    const answer = await farmerInfo.open({ farmer, withButtons: true, isOnline: false })
    // Every answer but Confirm leaves the driver here, with toggle and search as they were.
    if (answer === FarmerInfoDialogResult.Confirm) navigate(ROUTES.FARMER, { farmerId: farmer.id })
  }

  return {
    copy: useVisitFarmerCopy(isSearching),
    guard,
    toggle,
    setToggle,
    isScanShown,
    isSearching,
    searchText,
    setSearchText,
    openSearch: () => setIsSearching(true),
    // The text must be cleared together with the search. Otherwise the list would stay filtered
    // after the input that shows the filter is gone.
    closeSearch() {
      setIsSearching(false)
      setSearchText('')
    },
    farmers,
    farmerInfo,
    choose: (farmer: Farmer) => void choose(farmer),
  }
}

/**
 * Here isSearching means that the search header is open, so the list gets its search texts even
 * before the first letter is typed.
 */
const useVisitFarmerCopy = (isSearching: boolean) => ({
  title: t('field.visitFarmer.title'),
  searchPlaceholder: t('general.farmers.search.placeholder'),
  list: farmersListCopy(isSearching),
  toggleButtons: [
    { label: t('field.visitFarmer.toggleButtons.selectFromList'), value: VisitFarmerToggleValues.Select },
    { label: t('field.visitFarmer.toggleButtons.scanBadge'), value: VisitFarmerToggleValues.Scan },
  ],
})
