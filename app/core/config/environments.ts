import type { BuildSettings } from './buildSettings'

export interface Environment {
  ENV: string
  /** The address of the server. Empty when neither the table nor the build names one. */
  BASE_URL: string
  /** Where crash reports go. Without it none are sent. */
  SENTRY_DSN?: string
  BUILD_LABEL?: string
  IS_DEV?: boolean
  /** Channels of the logger, separated by commas. */
  DEBUG?: string
  LOCAL_BARRELS_IDS?: readonly string[]
  ALLOW_NO_NFC?: boolean
  /** Longitude and latitude. */
  FAKE_GPS_COORDS?: readonly [number, number]
}

// "int" and "stg" get their addresses with the build.
const environments: Readonly<Record<string, Environment>> = {
  /** The development computer, as the emulator reaches it. */
  local: { ENV: 'local', BASE_URL: 'http://10.0.2.2:33000' },
  /** The device itself. */
  dev: { ENV: 'dev', BASE_URL: 'http://127.0.0.1:33000' },
  int: { ENV: 'int', BASE_URL: '' },
  stg: { ENV: 'stg', BASE_URL: '' },
}

function environmentConfig(name: string): Environment {
  const environment = Object.hasOwn(environments, name) ? environments[name] : undefined
  if (!environment) throw new Error(`Unknown environment: ${name}`)
  return environment
}

/** The environment that the build names, with the build's own settings over it. */
export function chooseEnvironment(build: BuildSettings): Environment {
  const chosen = build.environment
    ? environmentConfig(build.environment)
    : { ...environmentConfig('int'), BUILD_LABEL: 'print' }
  return { ...chosen, ...settingsOf(build) }
}

function settingsOf(build: BuildSettings): Partial<Environment> {
  const settings: Partial<Environment> = {
    BASE_URL: build.server,
    SENTRY_DSN: build.crashReports,
    BUILD_LABEL: build.buildLabel,
    IS_DEV: build.isDev ? build.isDev === 'true' : undefined,
    DEBUG: build.debug,
    LOCAL_BARRELS_IDS: build.localBarrelIds?.split(/,\s*/),
    ALLOW_NO_NFC: build.allowNoNfc ? build.allowNoNfc === 'true' : undefined,
    FAKE_GPS_COORDS: positionOf(build.fakePosition),
  }
  return Object.fromEntries(Object.entries(settings).filter(([, value]) => value !== undefined && value !== ''))
}

function positionOf(text: string | undefined): Environment['FAKE_GPS_COORDS'] {
  if (!text) return undefined
  const [longitude = Number.NaN, latitude = Number.NaN] = text.split(',').map(Number)
  if (Number.isNaN(longitude + latitude)) throw new Error(`Not a longitude and a latitude: ${text}`)
  return [longitude, latitude]
}
