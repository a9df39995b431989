import type { ResultAsync } from '@/domain/kernel'

/** The device's store for the few texts that make up a session. It keeps them encrypted. */
export interface KeyValueStore {
  /** A key without an entry is missing from the answer. */
  read<Key extends string>(keys: readonly Key[]): ResultAsync<Partial<Record<Key, string>>>
  write(entries: Readonly<Record<string, string>>): ResultAsync<void>
  remove(keys: readonly string[]): ResultAsync<void>
}

/** All that a session leaves on the device. */
export const SESSION_KEYS = {
  AUTH_TOKEN: 'auth_token',
  USER_PROFILE: 'user_profile',
  REFRESH_TOKEN: 'refresh_token',
  IS_IN_FIELD: 'is_in_field',
  ACTIVE_USER_ROLE: 'active_user_role',
} as const
