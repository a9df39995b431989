import { APP_VERSION } from '@/app/core/build-label'
import { env, IS_DEV } from '@/app/core/config'
import { type CrashReport, sendCrashReports } from '@/app/platform/crashReports'

type Service = typeof import('@sentry/react-native')

/** Sends what goes wrong to the endpoint of the environment. Without one the service is not even loaded. */
export async function startCrashReports(endpoint = env.SENTRY_DSN) {
  if (!endpoint) return
  const service = await import('@sentry/react-native')
  service.init({ dsn: endpoint, release: APP_VERSION, environment: env.ENV, debug: IS_DEV })
  sendCrashReports(report => send(service, report))
}

function send({ withScope }: Service, { value, level, user, contexts }: CrashReport) {
  withScope(scope => {
    scope.setUser(user)
    for (const [name, context] of Object.entries(contexts)) scope.setContext(name, context)
    if (value instanceof Error) scope.captureException(value)
    else scope.captureMessage(String(value), level)
  })
}
