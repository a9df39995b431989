import { buildEnv } from './buildEnv'
import { channelsOf, createChannelLogger } from './channelLogger'
import { chooseEnvironment } from './environments'

/** Chosen once, when the application starts. */
export const env = chooseEnvironment(buildEnv)

export const IS_DEV = env.IS_DEV === true
export const LOCAL_BARRELS_IDS: readonly string[] = env.LOCAL_BARRELS_IDS ?? []
export const ALLOW_NO_NFC = env.ALLOW_NO_NFC === true
export const FAKE_GPS_COORDS = env.FAKE_GPS_COORDS
export const PASSWORD_MIN_LENGTH = 6

/** Writes to the console for the channels that the configuration names. */
export const Debug = createChannelLogger(channelsOf(env.DEBUG))
