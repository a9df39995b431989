/*
 * Turns a caught value into a crash report, or into a line on the console when there is no
 * transport. Each reporting part makes its own capture function with `createCapture`. State, route
 * and transport are read at the moment of the report, not when the function is made, so a report
 * shows the person and screen of that time.
 */
import { type CrashReportLevel, crashReportTransport } from '@/app/platform/crashReports'
import { navigationRef } from '../routes/navigation'
import type { RootState } from '../store/rootState'
import { selectActiveRole, selectFacilityId, selectUserId } from '../store/selectors'
import { withoutLongTexts } from './withoutLongTexts'

type CaptureOptions = {
  level?: CrashReportLevel
  /** The step that failed. */
  section?: string
  /**
   * Any further detail travels with the report, its long texts replaced by their length.
   */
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
  // An error is written alone: its options, `section` among them, don't reach the console.
  if (value instanceof Error) return console.error(value)
  const isError = options.level === 'fatal' || options.level === 'error'
  const write = isError ? console.error : options.level === 'debug' ? console.debug : console.log
  write(String(value), options)
}

/** Reports what went wrong, with who was working and where. The context names the part that reports. */
export const createCapture =
  (context: string, getState: () => RootState): Capture =>
  (value, options = {}) => {
    const send = crashReportTransport()
    if (!send) return writeToConsole(value, options)
    // The level is taken out here because it goes beside the details, not among them. Without one
    // it is 'log'.
    const { level = 'log', ...details } = options
    send({
      value: value instanceof Error ? value : String(value),
      level,
      user: readUser(getState()),
      contexts: { context: withoutLongTexts({ context, ...details }), navigation: withoutLongTexts(readRoute()) },
    })
  }
