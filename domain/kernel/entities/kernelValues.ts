import { Area, Distance } from '../values/area'
import { DatetimeMapper } from '../values/datetime'
import { DurationMapper } from '../values/duration'
import { PointGeometryMapper, PointWithAreaGeometryMapper, PolygonGeometryMapper } from '../values/geometry'
import { Language } from '../values/language'
import { Money } from '../values/money'
import { PhoneNumber } from '../values/phoneNumber'

/**
 * The value classes of the kernel, for `serializable`. The keys are in every stored and exchanged text: they must never
 * change.
 */
export const kernelValues = {
  constructors: { Area, Distance, Language, Money, PhoneNumber },
  mappers: {
    CDateTime: DatetimeMapper,
    CDuration: DurationMapper,
    PointGeometry: PointGeometryMapper,
    PointWithAreaGeometry: PointWithAreaGeometryMapper,
    PolygonGeometry: PolygonGeometryMapper,
  },
}
