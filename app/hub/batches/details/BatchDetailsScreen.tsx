/*
 * Draws everything that useBatchDetails gives for one batch, from the summary at the top to the
 * metrics at the bottom. The screen keeps no state and reads nothing itself: presses call
 * functions of the hook, and the dialogs are tied to it by the controllers in `sheets`. Parts
 * without entries are left out, except for the history, whose section is drawn for each loaded
 * batch.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { BatchGradeRow, BatchStatusBadge, BatchTotals, batchLabelNumberLabel } from '@/app/components/batches'
import { MetricsHistoryDialog } from '@/app/components/batches/metrics'
import { AllNotesDialog, NotesPanel } from '@/app/components/batches/notes'
import { OriginCard, OriginDialog } from '@/app/components/batches/origins'
import { JuteBagsPanel, JuteBagsViewerDialogs, juteBagStats } from '@/app/components/jute-bags'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'
import { Screen, ScreenScroll } from '@/app/frame/screen'
import type { Batch, BatchWetTotals } from '@/domain/processing'
import { BatchHistory } from './BatchHistory'
import { MetricsPanel } from './MetricsPanel'
import { useBatchDetails } from './useBatchDetails'

/** One batch at any stage, to look at. */
export function BatchDetailsScreen() {
  // `batch` is taken out by name because it may be missing, and the content below is drawn only
  // once it is there. What only the content needs stays in `details`.
  const { copy, guard, load, batch, sheets, ...details } = useBatchDetails()
  // The dialogs are handed to Screen apart from the content, so they don't depend on the batch
  // being there. The lists are tested with `length > 0` and not with the bare length: a 0 would be
  // rendered as text, which React Native refuses outside a Text element.
  return (
    <Screen
      guard={guard}
      title={copy.headerTitle}
      load={load}
      failedLabel={copy.failedToLoadLabel}
      sheets={
        <>
          <OriginDialog controller={sheets.origin} />
          <AllNotesDialog controller={sheets.allNotes} />
          <MetricsHistoryDialog controller={sheets.metricsHistory} />
          <JuteBagsViewerDialogs controllers={sheets.juteBags} />
        </>
      }
    >
      {batch && (
        <ScreenScroll>
          <BatchSummary batch={batch} wetTotals={details.wetTotals} dryWeightInGrams={details.dryWeightInGrams} />
          {details.notes.length > 0 && <NotesPanel notes={details.notes} onViewAll={details.viewAllNotes} />}
          {details.juteBags.length > 0 && (
            <JuteBagsPanel {...juteBagStats(details.juteBags)} onViewAll={details.viewAllJuteBags} />
          )}
          <Section title={copy.historyTitle}>
            <BatchHistory entries={details.history} />
          </Section>
          {details.origins.length > 0 && (
            <Section title={copy.originTitle}>
              {details.origins.map(origin => (
                <OriginCard key={origin.id} origin={origin} onPress={() => details.viewOrigin(origin)} />
              ))}
            </Section>
          )}
          {details.currentMetrics.length > 0 && (
            <Section title={copy.metricsTitle}>
              <MetricsPanel metrics={details.currentMetrics} onViewHistory={details.viewMetricsHistory} />
            </Section>
          )}
        </ScreenScroll>
      )}
    </Screen>
  )
}

type BatchSummaryProps = {
  batch: Batch
  wetTotals?: BatchWetTotals
  /**
   * Handed on as it is: a weight that isn't known stays undefined and isn't turned into 0.
   */
  dryWeightInGrams?: number
}

/**
 * The batch itself stands in for the wet totals while they are undefined. `baggedTotals` is set
 * after the spread, so it comes from the batch whichever of the two is used.
 */
function BatchSummary({ batch, wetTotals = batch, dryWeightInGrams }: BatchSummaryProps) {
  const styles = getStyles(useAppTheme())
  return (
    <>
      <View style={styles.titleRow}>
        <Text variant="titleLarge" role="heading" style={styles.title}>
          {batchLabelNumberLabel(batch.labelNumber)}
        </Text>
        <BatchStatusBadge type={batch.location.type} />
      </View>
      <View style={styles.totals}>
        <BatchGradeRow grade={batch.grade} variant="total" />
        <BatchTotals
          batch={{ ...wetTotals, baggedTotals: batch.baggedTotals }}
          actualDryWeightInGrams={dryWeightInGrams}
        />
      </View>
    </>
  )
}

/**
 * The line between sections belongs to the title style, so each section brings its own line above
 * its title, and one that is left out takes its line with it.
 */
function Section({ title, children }: { title: string; children: ReactNode }) {
  const styles = getStyles(useAppTheme())
  return (
    <View style={styles.section}>
      <Text variant="titleMedium" role="heading" style={styles.sectionTitle}>
        {title}
      </Text>
      {children}
    </View>
  )
}

/**
 * The colours come from the current theme, so the styles are built within each render of
 * BatchSummary and Section; a constant of the module couldn't follow a change of theme. In the
 * title row the growing title pushes the badge to the far edge, and the wrapping lets the badge
 * move below a long title.
 */
const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    titleRow: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: styleTokens.spacing.sm },
    title: { flexGrow: 1 },
    totals: { gap: styleTokens.spacing.sm },
    section: { gap: styleTokens.spacing.normal },
    sectionTitle: {
      paddingTop: styleTokens.spacing.md,
      borderTopWidth: 1,
      borderTopColor: colors.outlineVariant,
      color: colors.onSurfaceVariant,
    },
  })
