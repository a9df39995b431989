import { readFileSync } from 'node:fs'
import { parseEnv } from 'node:util'

const NAME = 'TAPRO_DEMO_PASSWORD'
const SETTINGS = 'server/demonstration/settings.env'

const inSettings = () => parseEnv(readFileSync(SETTINGS, 'utf8'))[NAME]

/** The password of everybody in the demonstration. */
export function findPassword(): string {
  const password = process.env[NAME] || inSettings()
  if (password) return password
  throw new Error(`The demonstration needs a password: set ${NAME}, or write it into ${SETTINGS}`)
}

/** The one in the settings is for everybody to read; another is known to whoever chose it. */
export const tellPassword = () => (process.env[NAME] ? `the password in ${NAME}` : `the password "${inSettings()}"`)
