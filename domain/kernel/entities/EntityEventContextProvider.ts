/*
 * Holds the session's ids and roles, a clock and a position source, and merges them with the
 * context of a single call, whose own values win. The state changes through configure, the setters
 * and reset, and the next lookup already sees the change. A required value that neither side has
 * comes back as an error result naming the first missing key, not as a throw. Queries need just
 * the tenant and the facility, while recording an event needs the user and the roles too.
 */
import { RuntimeError } from '../errors'
import { err, ok, type Result } from '../result'
import { CDateTime } from '../values/datetime'
import type { FullEntityIdContext } from '../values/fullEntityId'
import type { Position } from '../values/position'
import { has } from '../values/records'
import { setUuidDateTimeProvider } from '../values/uuid'
import type { EventContext, FullEventContext, StaticEventContext } from './EventContext'

type TimeSource = () => CDateTime
type PositionSource = () => Position | undefined

export interface EventContextConfiguration {
  context?: Partial<StaticEventContext>
  datetimeProvider?: TimeSource
  geolocationProvider?: PositionSource
}

/**
 * Searched in this order, so the error names the first missing one. The time is not listed because
 * the clock supplies it, nor the position, because an event may go without one.
 */
const REQUIRED_KEYS = ['tenantId', 'facilityId', 'userId', 'userRoles'] as const

const deviceClock: TimeSource = () => CDateTime.now()
const noPosition: PositionSource = () => undefined

/** What the session, the clock and the position source give to every event. */
export class EntityEventContextProvider {
  private staticContext: Partial<StaticEventContext> = {}
  private datetimeProvider = deviceClock
  private geolocationProvider = noPosition

  constructor(configuration: EventContextConfiguration = {}) {
    // Goes through configure rather than setting the fields, so that a clock given here reaches
    // the generator of ids as well.
    this.configure(configuration)
  }

  /** A key that is there without a value resets its provider; a missing key changes nothing. */
  configure(configuration: EventContextConfiguration): void {
    // Merges key by key: { facilityId } alone keeps the tenant and the user, while a key that is
    // present as undefined overwrites the stored value.
    Object.assign(this.staticContext, configuration.context)
    if ('datetimeProvider' in configuration) this.setDateTimeProvider(configuration.datetimeProvider)
    if ('geolocationProvider' in configuration) this.setGeolocationProvider(configuration.geolocationProvider)
  }

  reset(): void {
    this.staticContext = {}
    this.setDateTimeProvider()
    this.setGeolocationProvider()
  }

  getCurrentDateTime(): CDateTime {
    return this.datetimeProvider()
  }

  getCurrentGeolocation(): Position | undefined {
    return this.geolocationProvider()
  }

  /** The ids of new entities and events carry the time of the same clock. */
  setDateTimeProvider(provider: TimeSource = deviceClock): void {
    this.datetimeProvider = provider
    // The generator of ids holds its own reference to the clock, so both must change together, or
    // ids would carry another time than the events.
    setUuidDateTimeProvider(provider)
  }

  setGeolocationProvider(provider: PositionSource = noPosition): void {
    this.geolocationProvider = provider
  }

  get<Key extends keyof StaticEventContext>(key: Key): Result<StaticEventContext[Key]> {
    const value: StaticEventContext[Key] | undefined = this.staticContext[key]
    return value === undefined ? err(new RuntimeError(`Incomplete context: ${key} is missing`)) : ok(value)
  }

  /** The tenant and the facility of queries. */
  getFullIdContext(context: Partial<FullEntityIdContext> = {}): Result<FullEntityIdContext> {
    // Each id falls back on its own: a context with only a facilityId takes its tenant from the
    // session.
    const tenantId = context.tenantId || this.staticContext.tenantId
    if (!tenantId) return err(new RuntimeError('Incomplete context: tenantId is missing'))
    const facilityId = context.facilityId || this.staticContext.facilityId
    if (!facilityId) return err(new RuntimeError('Incomplete context: facilityId is missing'))
    return ok({ tenantId, facilityId })
  }

  /** What an event recorded now is stamped with. */
  mergeContext(context: EventContext = {}): Result<FullEventContext> {
    const session = this.staticContext
    // A value of undefined counts as not given, like a missing key. The clock and the position
    // source are asked only when the call brings no value of its own, and at the moment of the
    // merge.
    const merged: EventContext = {
      tenantId: context.tenantId ?? session.tenantId,
      facilityId: context.facilityId ?? session.facilityId,
      userId: context.userId ?? session.userId,
      userRoles: context.userRoles ?? session.userRoles,
      dateTime: context.dateTime ?? this.getCurrentDateTime(),
      geolocation: context.geolocation ?? this.getCurrentGeolocation(),
    }
    const missing = REQUIRED_KEYS.find(key => !has(key, merged))
    if (missing) return err(new RuntimeError(`Incomplete context: ${missing} is required but missing`))
    return ok(merged as FullEventContext)
  }
}
