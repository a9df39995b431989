import { buildSettings } from './buildSettings'

/** What the build brings with it. */
export const buildEnv = buildSettings
