/*
 * Keeps the state of a driver's trip on the device, so that it outlasts a restart. The flag for
 * being in the field and the time of departure are separate entries: `startTrip` writes only the
 * time.
 */
import { DatetimeProvider, TaproSdk } from '@/client'
import { CDateTime, combineAsync, type ResultAsync } from '@/domain/kernel'
import { STORAGE_KEYS } from '../config/storageKeys'
import { deviceStore } from './deviceStore'

const { IS_IN_FIELD, TRIP_STARTED_AT } = STORAGE_KEYS

/**
 * False is stored as absence; reading takes anything but 'true' as false.
 */
export const storeIsInField = (isInField: boolean): ResultAsync<void> =>
  isInField ? deviceStore.write({ [IS_IN_FIELD]: 'true' }) : deviceStore.remove([IS_IN_FIELD])

export const getIsInField = (): ResultAsync<boolean> =>
  deviceStore.read([IS_IN_FIELD]).map(stored => stored[IS_IN_FIELD] === 'true')

/** Records when the trip began and fetches what a driver needs without a network. */
export const startTrip = () =>
  combineAsync(
    deviceStore.write({ [TRIP_STARTED_AT]: DatetimeProvider.getInstance().getCurrentDateTime().toISO() }),
    TaproSdk.fetchFilesForOffline(),
  )

export const getTripStartedAt = (): ResultAsync<CDateTime | undefined> =>
  deviceStore.read([TRIP_STARTED_AT]).map(stored => {
    // A missing entry is read as an empty text, and a time that isn't valid comes back as
    // undefined.
    const startedAt = CDateTime.fromISO(stored[TRIP_STARTED_AT] ?? '')
    return startedAt.isValid ? startedAt : undefined
  })
