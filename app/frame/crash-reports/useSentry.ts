import { useMemo } from 'react'
import { useStore } from 'react-redux'
import { navigationRef } from '@/app/core/routes'
import type { RootState } from '@/app/core/store/rootState'
import { selectActiveRole, selectFacilityId, selectUserId } from '@/app/core/store/selectors'
import { type CrashReportLevel, crashReportTransport } from '@/app/platform/crashReports'
import { withoutLongTexts } from './withoutLongTexts'

type CaptureOptions = {
  level?: CrashReportLevel
  /** The step that failed. */
  section?: string
  [detail: string]: unknown
}

export type Capture = (value: unknown, options?: CaptureOptions) => void

const readRoute = () => {
  // A sheet may report while no navigator is mounted.
  const route = navigationRef.isReady() ? navigationRef.getCurrentRoute() : undefined
  return { routeName: route?.name, routeParams: route?.params }
}

const readUser = (state: RootState) => ({
  id: selectUserId(state),
  role: selectActiveRole(state),
  facilityId: selectFacilityId(state),
})

const writeToConsole = (value: unknown, options: CaptureOptions) => {
  if (value instanceof Error) return console.error(value)
  const isError = options.level === 'fatal' || options.level === 'error'
  const write = isError ? console.error : options.level === 'debug' ? console.debug : console.log
  write(String(value), options)
}

/** Reports what went wrong, with who was working and where. The context is the name of the screen or hook. */
export const useSentry = (context: string): { capture: Capture } => {
  const store = useStore<RootState>()

  return useMemo(
    () => ({
      capture(value, options = {}) {
        const send = crashReportTransport()
        if (!send) return writeToConsole(value, options)
        const { level = 'log', ...details } = options
        send({
          value: value instanceof Error ? value : String(value),
          level,
          user: readUser(store.getState()),
          contexts: { context: withoutLongTexts({ context, ...details }), navigation: withoutLongTexts(readRoute()) },
        })
      },
    }),
    [store, context],
  )
}
