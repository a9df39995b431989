import { SESSION_KEYS } from '@/client'

/** What the application keeps on the device beside its databases. */
export const STORAGE_KEYS = { ...SESSION_KEYS, TRIP_STARTED_AT: 'trip_started_at' } as const
