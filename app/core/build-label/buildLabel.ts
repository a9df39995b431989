/*
 * Composes the text that names the build, once at load, from the version and the chosen
 * environment.
 */
import app from '@/app.json'
import { env } from '../config'
import type { Environment } from '../config/environments'

export const APP_VERSION = app.expo.version

/**
 * "int" with the label "print" ends in "int: print"; without a label the colon goes too.
 */
export const labelOf = ({ ENV, BUILD_LABEL }: Environment, version: string) =>
  `Build ${version} ${ENV}${BUILD_LABEL ? `: ${BUILD_LABEL}` : ''}`

export const BUILD_LABEL = labelOf(env, APP_VERSION)
export const HAS_BUILD_LABEL = env.ENV !== 'prod'
export const VERSION_LABEL = HAS_BUILD_LABEL ? BUILD_LABEL : `Build ${APP_VERSION}`
