import type { Result } from '../result'
import type { FacilityId, RegionId } from '../values/fullEntityId'
import { PointGeometry } from '../values/geometry'
import { type FacilityLabelBuilder, facilityLabelOf, type LabelKind } from '../values/labels'
import { Money } from '../values/money'
import { safeInteger } from '../values/numbers'
import type { Position } from '../values/position'

/** A facility as the server sends it; what is not named here is kept as it comes. */
export interface FacilityData {
  id: FacilityId
  codename: string
  name: string
  currency: string
  geolocation?: Position | null
  region?: { id?: RegionId; name: string }
}

interface FacilityMoney {
  fromFloat(units: number): Result<Money>
  fromString(units: string): Result<Money>
  fromCents(cents: number): Result<Money>
}

/** A site of the cocoa buyer: it names the labels and the currency of what happens there. */
export class Facility {
  codename = ''
  name = ''
  currency = ''
  geolocation?: PointGeometry = undefined
  region?: FacilityData['region'] = undefined

  constructor(readonly id: FacilityId) {}

  static fromFacilityData({ geolocation, ...data }: FacilityData): Facility {
    const facility = new Facility(data.id)
    // A member's own name is no data: the server must not replace a method.
    const fields = Object.entries(data).filter(([name]) => !(name in Facility.prototype))
    Object.assign(facility, Object.fromEntries(fields))
    facility.geolocation = geolocation ? PointGeometry.fromCoords(geolocation).unwrapOr(undefined) : undefined
    return facility
  }

  exportData(): FacilityData {
    return { ...this, geolocation: this.geolocation?.coords }
  }

  labelBuilder<Raw, ReadRaw>(kind: LabelKind<Raw, ReadRaw>): FacilityLabelBuilder<Raw, ReadRaw> {
    return facilityLabelOf(this.codename, kind)
  }

  /** Makes amounts in the facility's currency. */
  get money(): FacilityMoney {
    const { currency } = this
    return {
      fromFloat: units => Money.fromFloat(currency, units),
      fromString: units => Money.fromString(currency, units),
      fromCents: cents => safeInteger(cents).map(amount => new Money(currency, amount)),
    }
  }
}
