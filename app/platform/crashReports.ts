export type CrashReportLevel = 'fatal' | 'error' | 'warning' | 'log' | 'info' | 'debug'

export type CrashReport = {
  /** An error is sent as an exception, anything else as a message. */
  value: unknown
  level: CrashReportLevel
  user: Record<string, string | undefined>
  contexts: Record<string, Record<string, unknown>>
}

let send: ((report: CrashReport) => void) | undefined

/** Called once at the start, and only when the environment names an address for crash reports. */
export const sendCrashReports = (transport: (report: CrashReport) => void): void => {
  send = transport
}

/** The way to the crash-report service. Nothing while reports go to the console. */
export const crashReportTransport = () => send
