/*
 * Lets the driver choose between facility and field, and guards both ways. The last
 * synchronisation decides whether the field is open, the store tells whether the driver is already
 * out, and a ref remembers that for as long as this screen is mounted. Each choice first checks
 * its condition, then changes the store, then navigates.
 */
import { useEffect, useRef } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { useDispatch, useSelector } from 'react-redux'
import { FacilityCard, FieldCard } from '@/app/components/home-cards'
import { navigate, ROUTES } from '@/app/core/routes'
import { enterField, leaveField, selectIsInField, selectIsNetworkConnected, selectUserProfile } from '@/app/core/store'
import { t } from '@/app/core/texts'
import { colorsOpacity, styleTokens, useAppTheme } from '@/app/core/theme'
import { useFormatDate } from '@/app/frame/dates'
import { useGeolocation } from '@/app/frame/positioning'
import { StatusHeader } from '@/app/kit/headers/StatusHeader'
import { useHardwareBackButton } from '@/app/kit/keyboard'
import { Spinner } from '@/app/kit/motion/Spinner'
import { useCustomToast } from '@/app/kit/toasts'
import { SyncRequiredBanner, useSyncRequiredCopy } from './SyncRequiredBanner'
import { useLastSyncAt } from './useLastSyncAt'

/** Asks where the driver is now. Field work needs fresh data, the facility needs a network. */
export function DriverHomeScreen() {
  const copy = useDriverHomeCopy()
  const { syncRequiredLabel, visitFacilityLabel } = useSyncRequiredCopy()
  const dispatch = useDispatch()
  const { colors } = useAppTheme()
  const insets = useSafeAreaInsets()
  const { ago } = useFormatDate()
  const { showInfoToast, showNoInternetToast } = useCustomToast()
  const isConnected = useSelector(selectIsNetworkConnected)
  const firstName = useSelector(selectUserProfile)?.firstName
  const { loading, result, isSyncRequired, isClockInDoubt } = useLastSyncAt()
  const isInField = useSelector(selectIsInField)
  // Whoever went out has only these data to work with, after a restart on the road as after a wrong step back.
  const wentOut = useRef(false)
  // Only ever set here, so it outlasts isInField turning false; going to the facility is what
  // clears it. A newly mounted screen starts at false and relies on the store to say that the
  // driver is out.
  if (isInField) wentOut.current = true
  // With a sync required, the field is closed to a driver who hasn't gone out, and stays open to
  // one who has, until goToFacility.
  const isFieldClosed = isSyncRequired && !wentOut.current
  useHardwareBackButton({ isLocked: true })

  // Offline it returns before any change, so the driver stays in the field as far as the store
  // knows.
  const goToFacility = () => {
    if (!isConnected) return showNoInternetToast()
    // Changing a ref redraws nothing. Cleared before the dispatch, it is already false when the
    // store's change redraws the screen; cleared later, that drawing could still show the field as
    // open.
    wentOut.current = false
    dispatch(leaveField())
    navigate(ROUTES.FACILITY_HOME)
  }
  // Needs no network, only data that are fresh enough or a driver already out. The check stands
  // here as well as in the card's disabled look, so a press that comes through changes nothing and
  // is told why.
  const goToField = () => {
    if (isFieldClosed) return showInfoToast(`${syncRequiredLabel}\n${visitFacilityLabel}`)
    dispatch(enterField())
    navigate(ROUTES.FIELD_HOME)
  }

  return (
    <View role="main" style={[styles.screen, { paddingTop: insets.top, backgroundColor: colors.background }]}>
      {isClockInDoubt && <ClockCheck />}
      <StatusHeader />
      <ScrollView contentContainerStyle={styles.content}>
        <View>
          <Text variant="displaySmall" role="heading">
            {copy.greetingLabel(firstName)}
          </Text>
          <Text variant="titleLarge">{copy.subtitleLabel}</Text>
        </View>
        {loading ? (
          <Spinner style={styles.spinner} />
        ) : (
          <>
            <FacilityCard onPress={goToFacility} />
            <FieldCard onPress={goToField} disabled={isFieldClosed} />
          </>
        )}
        {isSyncRequired && <SyncRequiredBanner />}
      </ScrollView>
      <Text
        style={[
          styles.lastSync,
          { paddingBottom: insets.bottom + styleTokens.spacing.sm, color: colors.onSurface + colorsOpacity[50] },
        ]}
      >
        {copy.lastSyncLabel}
        {!loading && (result ? ago(result) : ` ${copy.neverLabel}`)}
      </Text>
    </View>
  )
}

/**
 * With a name the greeting stays as it is. Without one, a text such as "Hello, !" becomes
 * "Hello!". Only the first comma with a space is taken out, and a translation that has none is
 * left unchanged.
 */
const useDriverHomeCopy = () => ({
  greetingLabel: (name: string | undefined) => {
    const greeting = t('general.homeScreen.greeting', { name })
    // While the name is on its way, the comma before it must not stand alone.
    return name ? greeting : greeting.replace(', ', '')
  },
  subtitleLabel: t('general.homeScreen.subtitle'),
  lastSyncLabel: t('general.homeScreen.lastSyncLabel'),
  neverLabel: t('general.homeScreen.lastSyncNeverLabel'),
})

/** Looks for satellites until their time has corrected the handset's clock. Draws nothing. */
function ClockCheck() {
  // A hook can't be called on a condition, but a component can be mounted on one: that way
  // positioning starts only while the clock is in doubt.
  const { start } = useGeolocation()
  // The void matters, because React would take a returned value for a cleanup function.
  useEffect(() => void start(), [start])
  return null
}

/**
 * The content grows to the height of the window, which gives the spinner's automatic margins the
 * room to centre it.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { flexGrow: 1, gap: styleTokens.spacing.md, padding: styleTokens.spacing.md },
  spinner: { margin: 'auto' },
  lastSync: { paddingTop: styleTokens.spacing.sm, fontSize: 12, lineHeight: 18, textAlign: 'center' },
})
