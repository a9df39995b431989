/*
 * Names, ids, metric types and roles that the metric entity and its schemas share, with the list
 * of types a batch must have before bagging.
 */
import {
  EntityId,
  FullEntityId,
  USER_ROLE_HUB_OPERATOR,
  USER_ROLE_HUB_SUPERVISOR,
  USER_ROLE_WAREHOUSE_OPERATOR,
  userRoles,
} from '@/domain/kernel'

export const E_BATCH_METRIC = 'BatchMetric'
export type BatchMetricId = EntityId
export const BatchMetricId = EntityId()
export const FullBatchMetricId = FullEntityId(E_BATCH_METRIC)

export const BATCH_METRIC_TYPE_COLOR = 'color'
export const BATCH_METRIC_TYPE_SMELL = 'smell'
/** In percent. */
export const BATCH_METRIC_TYPE_MOISTURE = 'moisture'
/** In degrees Celsius. */
export const BATCH_METRIC_TYPE_TEMPERATURE = 'temperature'
/**
 * `as const` keeps the literal strings, so the type below is a union of these four and not just
 * string. A new metric type also needs its own branch in BatchMetricItemSchema.
 */
export const BatchMetrics = [
  BATCH_METRIC_TYPE_COLOR,
  BATCH_METRIC_TYPE_MOISTURE,
  BATCH_METRIC_TYPE_SMELL,
  BATCH_METRIC_TYPE_TEMPERATURE,
] as const
export type BatchMetricType = (typeof BatchMetrics)[number]

/** What must be known of a batch before it leaves the drying tables. */
export const RequiredBatchMetrics = [
  BATCH_METRIC_TYPE_COLOR,
  BATCH_METRIC_TYPE_MOISTURE,
  BATCH_METRIC_TYPE_SMELL,
] as const

export const BatchMetricUserRoles = userRoles(
  USER_ROLE_HUB_OPERATOR,
  USER_ROLE_HUB_SUPERVISOR,
  USER_ROLE_WAREHOUSE_OPERATOR,
)
