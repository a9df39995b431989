/*
 * Shows one escalated harvest from top to bottom: its origin and dates, the reasons with the
 * affected barrels, and the totals. The facts about the escalation come from `farmHarvest`, while
 * the people and barrels come from `source`. The barrels of all subgroups are joined into one
 * collection first, and the rows, the count and the sums are all drawn from it. The card changes
 * nothing itself; resolving is left to the caller.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { ScanListItem, TOTALS_SEPARATOR, TotalList, WhichVolume, WhichWeight } from '@/app/components/barrels'
import { type TextKey, t } from '@/app/core/texts'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'
import { useFormatDate } from '@/app/frame/dates'
import { CustomButton } from '@/app/kit/buttons'
import { BarrelCollection, type BarrelEscalationType } from '@/domain/collection'
import { FactRow, totalVolumeLabel, totalWeightLabel } from '../harvests'
import type { EscalatedHarvest } from './useEscalatedHarvests'

/**
 * The card looks up neither names nor rights: the caller hands over the name and decides by
 * `onResolve` whether there is a button.
 */
type EscalatedHarvestCardProps = {
  harvest: EscalatedHarvest
  escalatedByName?: string
  /** Missing for those who may only look. */
  onResolve?: () => void
}

/**
 * Rows and totals share these measures, so they show the same kind of volume and weight.
 * `totalsLabel` names the wet weight separately and has to change along with them.
 */
const measures = { withVolume: WhichVolume.Harvest, withWeight: WhichWeight.Wet }

/** Whose cocoa it is, what somebody holds against it, and in which barrels it is. */
export function EscalatedHarvestCard({ harvest, escalatedByName, onResolve }: EscalatedHarvestCardProps) {
  const { farmHarvest, source } = harvest
  // The styles take their colours from the theme, so they are made in the component and not once
  // at import.
  const theme = useAppTheme()
  const styles = getStyles(theme)
  const { formatDate } = useFormatDate()
  const copy = useEscalatedHarvestCardCopy()
  // Subgroups of 2 and 3 barrels become one collection of 5. Without this step, each subgroup
  // would have its own totals and none would cover the harvest.
  const barrels = new BarrelCollection(source.subgroups.flatMap(subgroup => subgroup.barrels.exportArray()))
  // An empty string means that no types are recorded, and the heading is then left out below. The
  // written reason is shown independently of it.
  const types = copy.escalationTypesLabel(farmHarvest.escalationTypes)
  return (
    <View style={styles.card}>
      <View style={styles.facts}>
        <FactRow label={copy.pickupTimeLabel} value={formatDate(farmHarvest.collectedAt)} />
        <View>
          <Text variant="bodyLarge" style={styles.muted}>
            {copy.fromLabel}
          </Text>
          <Text variant="titleLarge" style={styles.bold}>
            {source.group.farmer?.name.getFullName()}
          </Text>
        </View>
        <FactRow label={copy.plotLabel} value={source.group.farm?.name} />
        <FactRow label={copy.escalatedByLabel} value={escalatedByName} />
        <FactRow label={copy.escalatedAtLabel} value={formatDate(farmHarvest.escalatedAt)} />
      </View>
      <View style={styles.escalation}>
        <View style={styles.band}>
          <View style={styles.reasons}>
            {types !== '' && (
              <Text variant="titleMedium" style={[styles.doubt, styles.bold]}>
                {types}
              </Text>
            )}
            {farmHarvest.escalationReason && <Text style={styles.doubt}>{farmHarvest.escalationReason}</Text>}
          </View>
          {onResolve && <CustomButton label={copy.resolveCtaLabel} onPress={onResolve} />}
        </View>
        {barrels.exportArray().map(barrel => (
          <ScanListItem key={barrel.id} barrel={barrel} style={styles.barrel} {...measures} />
        ))}
      </View>
      <View style={styles.totals}>
        <TotalList barrels={barrels} withDetails barrelsColor={theme.colors.onSurface} {...measures} />
        <View style={styles.sum}>
          <Text variant="titleMedium" style={styles.bold}>
            {copy.barrelsCountLabel(barrels.length)}
          </Text>
          <Text variant="titleMedium" style={styles.bold}>
            {copy.totalsLabel(barrels)}
          </Text>
        </View>
      </View>
    </View>
  )
}

/**
 * Typed as a full record, so a new escalation type does not compile until it has a label. The
 * values are text keys, which are only looked up when the card is rendered.
 */
const escalationTypeLabels: Record<BarrelEscalationType, TextKey> = {
  'damaged-barrel': 'hub.escalation.damagedBarrel',
  'low-harvest-quality': 'hub.escalation.lowHarvestQuality',
}

/**
 * Besides fixed labels this returns functions, for texts that depend on the harvest shown.
 */
const useEscalatedHarvestCardCopy = () => ({
  pickupTimeLabel: t('hub.escalation.pickupTime'),
  fromLabel: t('general.barrelsSourceItem.from'),
  plotLabel: t('general.barrelsSourceItem.fromPlot'),
  escalatedByLabel: t('hub.escalation.escalatedBy'),
  escalatedAtLabel: t('hub.escalation.escalatedAt'),
  resolveCtaLabel: t('hub.escalation.resolveCta'),
  barrelsCountLabel: (count: number) => t('common.barrels', { count }),
  // The default covers a harvest without types: the empty list joins to an empty string. Two types
  // become their two labels with a comma between them, in the recorded order.
  escalationTypesLabel: (types: readonly BarrelEscalationType[] = []) =>
    types.map(type => t(escalationTypeLabels[type])).join(', '),
  // Volume first, then the separator and the wet weight, all in one line of text beside the barrel
  // count.
  totalsLabel: (barrels: BarrelCollection) =>
    totalVolumeLabel(barrels) + TOTALS_SEPARATOR + totalWeightLabel(barrels, WhichWeight.Wet),
})

/**
 * `overflow: 'hidden'` on the card clips the coloured block inside to the rounded corners.
 * `reasons` takes the free width of the band, so long texts wrap beside the button and do not push
 * it out.
 */
const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    card: { borderRadius: styleTokens.radius.lg, overflow: 'hidden', backgroundColor: colors.surfaceContainer },
    facts: { gap: styleTokens.spacing.xs, padding: styleTokens.spacing.md },
    muted: { color: colors.onSurfaceVariant },
    bold: { fontWeight: '700' },
    escalation: {
      gap: 2,
      padding: styleTokens.spacing.sm,
      borderRadius: styleTokens.radius.lg,
      backgroundColor: colors.errorContainer,
    },
    band: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.md, padding: styleTokens.spacing.sm },
    reasons: { flex: 1 },
    doubt: { color: colors.onErrorContainer },
    barrel: { backgroundColor: colors.background },
    totals: { gap: styleTokens.spacing.sm, padding: styleTokens.spacing.md },
    sum: {
      flexDirection: 'row',
      justifyContent: 'space-between',
      paddingTop: styleTokens.spacing.sm,
      borderTopWidth: 1,
      borderTopColor: colors.outlineVariant,
    },
  })
