import { randomBytes } from 'node:crypto'
import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { Secret } from './Secret'

/** The setting, or else a key of the server's own that is kept beside its data. */
export function findSecret(dataFolder?: string): Secret {
  const setting = process.env.TAPRO_SIGNING_KEY
  if (setting) return new Secret(setting)
  if (!dataFolder) return new Secret(randomBytes(32))

  const path = join(dataFolder, 'signing.key')
  if (!existsSync(path)) writeFileSync(path, randomBytes(32).toString('base64url'), { mode: 0o600 })
  return new Secret(readFileSync(path, 'utf8'))
}
