import { createKeyValueStore } from '@/app/platform/keyValueStore'
import { STORAGE_KEYS } from '../config/storageKeys'

/** What survives a restart beside the databases. Whatever holds a token lies there encrypted. */
export const deviceStore = createKeyValueStore([
  STORAGE_KEYS.AUTH_TOKEN,
  STORAGE_KEYS.REFRESH_TOKEN,
  STORAGE_KEYS.USER_PROFILE,
])
