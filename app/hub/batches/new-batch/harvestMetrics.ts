import type { FarmHarvest, FarmHarvestId } from '@/domain/collection'
import { BRIX_PCT_RANGE, type MetricRange, PH_RANGE, parseMetric } from '../metrics/parseMetric'
import type { ScannedHarvestGroup } from './scannedHarvestGroups'

/** What was measured in a harvest, as it is typed. */
type HarvestMetricTexts = { ph: string; brixPct: string }
export type HarvestMetricName = keyof HarvestMetricTexts
export type HarvestMetrics = ReadonlyMap<FarmHarvestId, HarvestMetricTexts>

export const METRIC_RANGES: Record<HarvestMetricName, MetricRange> = { ph: PH_RANGE, brixPct: BRIX_PCT_RANGE }

const NO_TEXTS: HarvestMetricTexts = { ph: '', brixPct: '' }

export const textsOf = (metrics: HarvestMetrics, { id }: FarmHarvest): HarvestMetricTexts => metrics.get(id) ?? NO_TEXTS

/** Only what can be true of a harvest. */
export const valuesOf = (metrics: HarvestMetrics, harvest: FarmHarvest) => {
  const { ph, brixPct } = textsOf(metrics, harvest)
  return { ph: parseMetric(ph, METRIC_RANGES.ph), brixPct: parseMetric(brixPct, METRIC_RANGES.brixPct) }
}

export const isMeasured = (metrics: HarvestMetrics, groups: readonly ScannedHarvestGroup[]): boolean =>
  groups.every(({ farmHarvest }) => {
    const { ph, brixPct } = valuesOf(metrics, farmHarvest)
    return ph !== undefined && brixPct !== undefined
  })

/** With what is known already of harvests that have no texts yet. What somebody has typed stays. */
export const prefill = (metrics: HarvestMetrics, groups: readonly ScannedHarvestGroup[]): HarvestMetrics => {
  const unknown = groups.filter(({ farmHarvest }) => !metrics.has(farmHarvest.id))
  if (unknown.length === 0) return metrics
  const known = unknown.map(
    ({ farmHarvest: { id, ph, brixPct } }) => [id, { ph: `${ph ?? ''}`, brixPct: `${brixPct ?? ''}` }] as const,
  )
  return new Map([...metrics, ...known])
}
