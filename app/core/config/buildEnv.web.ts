import { type BuildSettings, buildSettings } from './buildSettings'

// The development server of the bundler has no interface for data: the local server stands beside it.
const ownServer = __DEV__ ? 'http://127.0.0.1:33000' : location.origin

/** What the build brings with it. In the browser the application speaks to the server that it came from. */
export const buildEnv: BuildSettings = {
  ...buildSettings,
  environment: buildSettings.environment || 'dev',
  server: buildSettings.server || ownServer,
}
