import type { ResultAsync } from '@/domain/kernel'

/** The device's store for the few texts that make up a session. It keeps them encrypted. */
export interface KeyValueStore {
  /** A key without an entry is missing from the answer. */
  read<Key extends string>(keys: readonly Key[]): ResultAsync<Partial<Record<Key, string>>>
  write(entries: Readonly<Record<string, string>>): ResultAsync<void>
  remove(keys: readonly string[]): ResultAsync<void>
}

export const REFRESH_TOKEN = 'refresh_token'
export const AUTH_TOKEN = 'auth_token'
export const ACTIVE_USER_ROLE = 'active_user_role'
/** All that a session leaves on the device. */
export const SESSION_KEYS = [AUTH_TOKEN, 'user_profile', REFRESH_TOKEN, ACTIVE_USER_ROLE, 'is_in_field'] as const
