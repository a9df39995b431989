type TokenPart = Record<string, unknown>

/** Counted as expired this long before it is, so that no request meets the end on its way. */
const EXPIRES_EARLY_SECONDS = 30

/** Reads a token without checking its signature: that is the server's business. Throws when there is nothing to read. */
export function jwtDecode(token: string): { header: TokenPart; body?: TokenPart } {
  const [header = '', body] = token.split('.')
  return { header: readPart(header), body: body === undefined ? undefined : readPart(body) }
}

function readPart(part: string): TokenPart {
  const bytes = atob(part.replaceAll('-', '+').replaceAll('_', '/'))
  return JSON.parse(new TextDecoder().decode(Uint8Array.from(bytes, byte => byte.charCodeAt(0))))
}

export function isAccessTokenExpired(token: string, now = Date.now()): boolean {
  try {
    const expiresAt = Number(jwtDecode(token).body?.exp ?? Number.NaN)
    return !Number.isFinite(expiresAt) || expiresAt <= now / 1000 + EXPIRES_EARLY_SECONDS
  } catch {
    return true
  }
}

/** The roles that the token grants. */
export function rolesOfAccessToken(token: string): string[] {
  const roles = jwtDecode(token).body?.roles
  return Array.isArray(roles) ? roles.filter(role => typeof role === 'string') : []
}
