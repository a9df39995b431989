type LogLevel = 'info' | 'log' | 'warn' | 'error' | 'debug'
export type Logger = Record<LogLevel, (...values: unknown[]) => void>

let logger: Logger | undefined

const forwardTo =
  (level: LogLevel) =>
  (...values: unknown[]): void =>
    logger?.[level](...values)

/** The client's own logger. Silent until somebody gives it a logger to speak through. */
export const Debug = {
  useLogger(next?: Logger): void {
    logger = next
  },
  /** For callers that would otherwise build long texts for nobody. */
  isEnabled: () => logger !== undefined,
  info: forwardTo('info'),
  log: forwardTo('log'),
  warn: forwardTo('warn'),
  error: forwardTo('error'),
  debug: forwardTo('debug'),
}
