import { type NavigationProp, type ParamListBase, useIsFocused, useNavigation } from '@react-navigation/native'
import { useLayoutEffect, useRef, useState, useSyncExternalStore } from 'react'
import { selectHasServerEndedSession, store, storeLossOfLastStep } from '@/app/core/store'
import { t } from '@/app/core/texts'
import { toasts } from '@/app/kit/toasts'
import { useEm } from '@/client'
import { AccessDenied } from '@/domain/kernel'
import { useSentry } from '../crash-reports'
import { useGeolocation } from '../positioning'
import { reasonOf } from '../refusals'
import { useSdkSync } from '../sync'
import { ScreenGuardBlockingStatus, type StatusLabels } from './blockingStatus'
import { GuardedScreen, type ScreenGuardUIProps } from './GuardedScreen'
import { createGuardFlow, type GuardSurroundings } from './guardFlow'
import { returnToFirstScreen } from './returnToFirstScreen'
import { useScreenScope } from './ScreenScope'

type ScreenGuardOptions = {
  /** The navigation focus of the screen, unless the screen has parts that take turns. */
  isFocused?: boolean
  /** Whether this screen synchronises at all. It says nothing of the network. */
  isOnline: boolean
  requestGeolocation?: boolean | 'precise'
  onInitSyncError?: (error: Error) => void
  /** Told what of the changes was lost to somebody else, so that the screen claims no more than is true. */
  onSubmitted?: GuardSurroundings['onSubmitted']
  /** Without it the person gets a short message. */
  onSubmitFailed?: (error: Error) => void
  customLabels?: StatusLabels
}

export const tellThatNothingWasSaved = (error: Error) => {
  toasts.show(t('hub.batchProgress.failedToSubmitLabel', { reason: reasonOf(error) }), 'danger')
}

/** Said at the first step towards a command that would be refused in the end. */
export const tellThatRoleIsNotAllowed = () => tellThatNothingWasSaved(new AccessDenied('The role is not allowed'))

const hasSessionEnded = () => selectHasServerEndedSession(store.getState())

/** The life cycle of a data screen and the way of its writes. */
export const useScreenGuard = ({ requestGeolocation = true, ...options }: ScreenGuardOptions) => {
  const hasScreenFocus = useIsFocused()
  const isFocused = options.isFocused ?? hasScreenFocus
  const navigation = useNavigation<NavigationProp<ParamListBase>>()
  const em = useEm()
  const scope = useScreenScope()
  const { sync, fetchNews } = useSdkSync()
  const { capture } = useSentry('useScreenGuard')
  const positions = useGeolocation(requestGeolocation === 'precise')

  const surroundings: GuardSurroundings & { isFocused: boolean; customLabels?: StatusLabels } = {
    ...options,
    isFocused,
    usesPositions: requestGeolocation !== false,
    hasSessionEnded,
    onSubmitFailed(error) {
      // The sign-in has taken the place of the screen, with whatever that would show.
      if (hasSessionEnded()) store.dispatch(storeLossOfLastStep())
      else (options.onSubmitFailed ?? tellThatNothingWasSaved)(error)
    },
    returnToFirstScreen: () => returnToFirstScreen(navigation),
    em,
    scope,
    sync,
    fetchNews,
    capture,
    positions,
  }
  const latest = useRef(surroundings)
  latest.current = surroundings

  const [{ flow, ScreenGuardUI }] = useState(() => {
    const read = () => latest.current
    const flow = createGuardFlow(read)
    // biome-ignore lint/correctness/noComponentHookFactories: made once for the life of the screen, so it never mounts anew
    const ScreenGuardUI = (props: ScreenGuardUIProps) => <GuardedScreen flow={flow} latest={read} {...props} />
    return { flow, ScreenGuardUI }
  })
  const { status, version } = useSyncExternalStore(flow.subscribe, flow.current)

  // Only the focus starts a synchronisation. A screen that goes online under one's eyes doesn't.
  useLayoutEffect(() => {
    if (!isFocused) return
    flow.focus()
    return flow.blur
  }, [isFocused, flow])

  const [isRefreshing, setIsRefreshing] = useState(false)
  const [refresh] = useState(() => () => {
    setIsRefreshing(true)
    void flow.resync({ blocking: false }).finally(() => setIsRefreshing(false))
  })

  return {
    handleSubmit: flow.handleSubmit,
    withLoading: flow.withLoading,
    resync: flow.resync,
    syncNow: flow.syncNow,
    ScreenGuardUI,
    blockingStatus: status,
    isReady: status === ScreenGuardBlockingStatus.None,
    version,
    /** Fetches news under the open screen. */
    refresh,
    isRefreshing,
  }
}
