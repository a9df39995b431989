/*
 * Fills StatusBarRow from the store and turns its presses into navigation or menu actions. A
 * dispatched action changes the store, and the selectors bring the new state back into the row.
 */
import { useIsFocused } from '@react-navigation/native'
import type { StyleProp, ViewStyle } from 'react-native'
import { useDispatch, useSelector } from 'react-redux'
import { BUILD_LABEL, HAS_BUILD_LABEL, useLogoBuildLabel } from '@/app/core/build-label'
import { navigate, ROUTES } from '@/app/core/routes'
import { closeMenu, openMenu } from '@/app/core/store/appSlice'
import { selectIsDebugMode, selectIsMenuOpen, selectIsNetworkConnected } from '@/app/core/store/selectors'
import { StatusAvatar } from './StatusAvatar'
import { StatusBarRow } from './StatusBarRow'

export { getStyles } from './StatusBarRow'

type StatusHeaderProps = {
  /** Shows a back button in the place of the logo. */
  onBack?: () => void
  backLabel?: string
  style?: StyleProp<ViewStyle>
}

/** The top of every home screen. */
export function StatusHeader({ onBack, backLabel, style }: StatusHeaderProps) {
  const dispatch = useDispatch()
  const isMenuOpen = useSelector(selectIsMenuOpen)
  // StatusAvatar reads the same flag for its colours; here it decides whether the photo can be
  // pressed.
  const isOnline = useSelector(selectIsNetworkConnected) === true
  const isDebugMode = useSelector(selectIsDebugMode)
  // On only while the screen has the focus and shows the logo. useIsFocused has to stand first:
  // after a false !onBack it would be skipped, and the order of hooks would change between
  // renders.
  useLogoBuildLabel(useIsFocused() && !onBack)

  return (
    <StatusBarRow
      onBack={onBack}
      backLabel={backLabel}
      onLogoPress={() => navigate(ROUTES.FEATURES_LIST)}
      buildLabel={HAS_BUILD_LABEL ? BUILD_LABEL : undefined}
      isDebugMode={isDebugMode}
      photo={<StatusAvatar disabled={!isOnline} onPress={() => navigate(ROUTES.SETTINGS)} />}
      onMenuPress={() => dispatch(isMenuOpen ? closeMenu() : openMenu())}
      style={style}
    />
  )
}
