/*
 * Draws a batch as a card to press: a coloured band with the place and the time, and below it the
 * label number, the drying tables and a mark for the domestic grade. The texts come from a copy
 * hook that is exported by itself, so the time label can be tested without drawing a card. The
 * caller decides which tables are named, and an empty list leaves that line out.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { GradeMark, getBatchStatusColors, type TableSection, useBatchLabels } from '@/app/components/batches'
import { t } from '@/app/core/texts'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'
import { useDatetime, useFormatDate } from '@/app/frame/dates'
import { TouchArea } from '@/app/kit/buttons/TouchArea'
import { FARM_HARVEST_GRADE_DOMESTIC } from '@/domain/kernel'
import { BATCH_LOCATION_TYPE_BAGGED, type Batch } from '@/domain/processing'

type BatchCardProps = {
  batch: Batch
  /** Those to name on the card. */
  dryingTables: readonly TableSection[]
  /**
   * Gets the whole batch, so one handler can serve many cards.
   */
  onPress: (batch: Batch) => void
}

/** A batch, where it is, and since when. */
export function BatchCard({ batch, dryingTables, onPress }: BatchCardProps) {
  const theme = useAppTheme()
  // Built from the theme on each render, so a change of theme reaches the card.
  const styles = getStyles(theme)
  const { locationLabel, batchLabelNumberLabel } = useBatchLabels()
  const copy = useBatchCardCopy()
  // The two colours belong together: the band takes the background, and both texts on it take the
  // foreground.
  const { background, foreground } = getBatchStatusColors(theme, batch.location.type)
  return (
    <TouchArea onPress={() => onPress(batch)} style={styles.card}>
      <View style={[styles.band, { backgroundColor: background }]}>
        <Text variant="titleSmall" style={[styles.location, { color: foreground }]}>
          {locationLabel(batch.location.type)}
        </Text>
        <Text variant="bodyMedium" style={{ color: foreground }}>
          {copy.locationTimeLabel(batch)}
        </Text>
      </View>
      <View style={styles.body}>
        <View style={styles.texts}>
          <Text variant="titleLarge">{batchLabelNumberLabel(batch.labelNumber)}</Text>
          {dryingTables.length > 0 && (
            <Text variant="bodyMedium" style={styles.tables}>
              {copy.dryingTablesLabel(dryingTables)}
            </Text>
          )}
        </View>
        {batch.grade === FARM_HARVEST_GRADE_DOMESTIC && (
          <View style={styles.grade}>
            <GradeMark grade={batch.grade} size={16} />
            <Text variant="labelLarge">{copy.domesticLabel}</Text>
          </View>
        )}
      </View>
    </TouchArea>
  )
}

export const useBatchCardCopy = () => {
  const { getDatetime } = useDatetime()
  const { ago, formatDate } = useFormatDate()
  const { tableSectionsValue } = useBatchLabels()
  return {
    domesticLabel: t('hub.batches.domestic'),
    // An empty list would take the singular key with no table to name, so the card asks for this
    // text only when there is at least one section.
    dryingTablesLabel: (sections: readonly TableSection[]) =>
      t(sections.length > 1 ? 'hub.batches.dryingTables' : 'hub.batches.dryingTable', {
        tables: tableSectionsValue(sections),
      }),
    /** How long it has been there. Of one that was bagged before yesterday the day says more. */
    locationTimeLabel({ location, locationChangedAt }: Pick<Batch, 'location' | 'locationChangedAt'>) {
      // The difference counts parts of a day and must be more than 1. A batch bagged 25 hours ago
      // is at about 1.04 and gets the date, while one at exactly 24 hours still gets the time
      // passed. Batches in other places never get the date, however long they have been there.
      const isLongBagged =
        location.type === BATCH_LOCATION_TYPE_BAGGED && getDatetime().diff(locationChangedAt, 'days').days > 1
      // With the clock at Mar 12, 14:05, a batch bagged 25 hours before reads "Mar 11, 13:05", and
      // one in bagging for two days and five minutes reads "2 days 5 minutes".
      return isLongBagged ? formatDate(locationChangedAt, 'LLL d, H:mm') : ago(locationChangedAt, { precision: 'long' })
    },
  }
}

/**
 * Hiding the overflow cuts the band off at the card's rounded corners. The place grows to push the
 * time to the far end, and the wrap lets the time move to a second line when both do not fit.
 */
const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    card: {
      borderWidth: 1,
      borderColor: colors.outlineVariant,
      borderRadius: styleTokens.radius.md,
      backgroundColor: colors.surface,
      overflow: 'hidden',
    },
    band: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      columnGap: styleTokens.spacing.sm,
      paddingVertical: styleTokens.spacing.xs,
      paddingHorizontal: styleTokens.spacing.md,
    },
    location: { flexGrow: 1, fontWeight: '700' },
    body: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: styleTokens.spacing.sm,
      paddingVertical: styleTokens.spacing.normal,
      paddingHorizontal: styleTokens.spacing.md,
    },
    texts: { flex: 1 },
    tables: { color: colors.onSurfaceVariant },
    grade: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.xs },
  })
