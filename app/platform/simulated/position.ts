import { errAsync, okAsync, ResultAsync } from '@/domain/kernel'
import { GeolocationError, GeolocationErrorType, type PositionFix, type Positioning } from '../geolocation'
import { worldState } from './worldState'

type Place = Omit<PositionFix, 'timestampMs'> & { timestampMs?: number }

type SimulatedPositionState = {
  /** Where the handset is. Without satellites it doesn't know. */
  place?: Place
  /** What positioning reports in place of a position. */
  error?: GeolocationErrorType
  /** What the person answers to the system's question. Undefined while it is still open. */
  isAllowed?: boolean
}

/** The yard of the demonstration facility. */
const FACILITY: Place = { latitude: 3.5167, longitude: 11.5012, accuracy: 8 }

const createSimulatedPosition = () => {
  const state = worldState<SimulatedPositionState>('position', { place: FACILITY, isAllowed: true })
  const change = (changed: SimulatedPositionState) => state.set({ ...state.get(), ...changed })

  const getFix = (): PositionFix | undefined => {
    const { place, isAllowed } = state.get()
    return place && isAllowed ? { timestampMs: Date.now(), ...place } : undefined
  }

  const positioning: Positioning = {
    enableServices: () => okAsync(undefined),

    requestPermission: () =>
      ResultAsync.fromSafePromise(
        new Promise<boolean>(resolve => {
          const answer = () => {
            const { isAllowed } = state.get()
            if (isAllowed === undefined) return
            unsubscribe()
            resolve(isAllowed)
          }
          const unsubscribe = state.subscribe(answer)
          answer()
        }),
      ),

    getQuickFix() {
      const fix = getFix()
      return fix ? okAsync(fix) : errAsync(new GeolocationError(GeolocationErrorType.TIMEOUT))
    },

    watch({ onFix, onError }) {
      const report = () => {
        const { error } = state.get()
        const fix = getFix()
        if (error !== undefined) onError(new GeolocationError(error))
        else if (fix) onFix(fix)
      }
      const unsubscribe = state.subscribe(report)
      report()
      return okAsync(unsubscribe)
    },
  }

  return {
    positioning,
    // A phone knows its place by itself. A computer on a desk knows it badly or not at all.
    isInUse: () => state.isChanged() || !matchMedia('(pointer: coarse)').matches,
    current: state.get,
    subscribe: state.subscribe,
    /** The satellites show this place from now on. A time in the past makes it a remembered fix. */
    moveTo: (place: Partial<Place> = {}) => change({ place: { ...FACILITY, ...place }, error: undefined }),
    /** Under a tin roof: no more fixes, and no word why. */
    lose: () => change({ place: undefined, error: undefined }),
    fail: (error: GeolocationErrorType) => change({ place: undefined, error }),
    allow: (isAllowed: boolean | undefined) => change({ isAllowed }),
  }
}

export const simulatedPosition = createSimulatedPosition()
