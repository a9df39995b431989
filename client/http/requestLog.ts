/** Receives each request and each answer of a development build. */
export type RequestLog = (message: string, value: unknown) => void

const SECRETS = ['authorization', 'password', 'currentPassword', 'newPassword', 'refreshToken', 'token']

/** The value as it may stand in a log. */
export function maskSecrets(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(maskSecrets)
  if (typeof value !== 'object' || value === null || value instanceof FormData) return value
  const masked = Object.entries(value).map(([key, field]) => [
    key,
    isSecret(key) && typeof field === 'string' ? '***' : maskSecrets(field),
  ])
  return Object.fromEntries(masked)
}

const isSecret = (key: string) => SECRETS.some(secret => secret.toLowerCase() === key.toLowerCase())
