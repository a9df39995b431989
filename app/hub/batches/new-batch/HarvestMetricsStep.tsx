/*
 * Draws a group of fields for each scanned harvest and passes on what is typed into them. The
 * texts live with the caller: `textsOf` picks those of one harvest out of `metrics`, and each
 * change goes up with the harvest and the field's name. Focusing a field scrolls its harvest to
 * the top, using positions gathered during layout.
 */
import { useRef } from 'react'
import { type ScrollView, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { ScreenScroll } from '@/app/frame/screen'
import { TextField } from '@/app/kit/forms'
import type { FarmHarvest, FarmHarvestId } from '@/domain/collection'
import { parseMetric } from '../metrics/parseMetric'
import { getHarvestAccentColor, HarvestPlotInfo } from './HarvestPlotInfo'
import { type HarvestMetricName, type HarvestMetrics, METRIC_RANGES, textsOf } from './harvestMetrics'
import type { ScannedHarvestGroup } from './scannedHarvestGroups'

type HarvestMetricsStepProps = {
  groups: readonly ScannedHarvestGroup[]
  metrics: HarvestMetrics
  /**
   * Gets the text as typed, even when it is out of range; the error under the field doesn't hold
   * it back.
   */
  onChange: (harvest: FarmHarvest, name: HarvestMetricName, text: string) => void
}

/** What is measured in each harvest before it goes into the tumbler. */
export function HarvestMetricsStep({ groups, metrics, onChange }: HarvestMetricsStepProps) {
  const theme = useAppTheme()
  const scroll = useRef<ScrollView>(null)
  // The top edge of each harvest's group by its id, rewritten at every layout. It is a ref because
  // new positions need no new render.
  const tops = useRef(new Map<FarmHarvestId, number>())
  /** The keyboard would hide the lower fields. */
  const bringUp = ({ id }: FarmHarvest) => scroll.current?.scrollTo({ y: tops.current.get(id), animated: true })

  // `layout.y` counts from the parent, so the `View` that reports it has to sit directly in the
  // scrolled content. Moved deeper, it would give a number that `scrollTo` can't use.
  return (
    <ScreenScroll ref={scroll}>
      <Text variant="headlineSmall">{t('hub.batchFlow.newBatchScreen.metricsTitle')}</Text>
      {groups.map(({ farmHarvest, plotName, farmerName }, position) => (
        <View
          key={farmHarvest.id}
          role="group"
          aria-label={`${farmerName}, ${plotName}`}
          onLayout={({ nativeEvent }) => tops.current.set(farmHarvest.id, nativeEvent.layout.y)}
        >
          <HarvestPlotInfo
            plotName={plotName}
            farmerName={farmerName}
            note={farmHarvest.note}
            harvestDate={farmHarvest.harvestDate}
            accentColor={getHarvestAccentColor(theme, position)}
          >
            <View style={styles.fields}>
              {FIELDS.map(name => (
                <MetricField
                  key={name}
                  name={name}
                  value={textsOf(metrics, farmHarvest)[name]}
                  onChange={text => onChange(farmHarvest, name, text)}
                  onFocus={() => bringUp(farmHarvest)}
                />
              ))}
            </View>
          </HarvestPlotInfo>
        </View>
      ))}
    </ScreenScroll>
  )
}

/**
 * The order here is the order of the fields in the row. Each name also picks the range and the
 * label text, so a new one needs both.
 */
const FIELDS = ['ph', 'brixPct'] as const

type MetricFieldProps = {
  name: HarvestMetricName
  value: string
  onChange: (text: string) => void
  onFocus: () => void
}

function MetricField({ name, value, onChange, onFocus }: MetricFieldProps) {
  const range = METRIC_RANGES[name]
  // An empty field is not wrong, just not filled in yet. Other text is wrong when `parseMetric`
  // finds no number within the range, and the message then names that same range.
  const isWrong = value !== '' && parseMetric(value, range) === undefined
  return (
    <TextField
      label={t(`hub.batchFlow.newBatchScreen.${name}`)}
      value={value}
      inputMode="decimal"
      isDense
      error={isWrong ? t('hub.batchFlow.newBatchScreen.metricRangeError', range) : ''}
      onChangeText={onChange}
      onFocus={onFocus}
      style={styles.field}
    />
  )
}

/**
 * The equal `flex` gives both fields half of the row, whatever their labels.
 */
const styles = StyleSheet.create({
  fields: { flexDirection: 'row', gap: styleTokens.spacing.normal, paddingTop: styleTokens.spacing.sm },
  field: { flex: 1 },
})
