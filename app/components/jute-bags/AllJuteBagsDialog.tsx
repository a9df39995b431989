/*
 * Shows a bottom sheet with a scrolling list of jute bags and a footer that sums their weight. The
 * caller opens it through the controller, whose data carries the bags and the display options.
 * Pressing a row resolves the controller with that bag's id, and going back resolves it with
 * nothing. The bags are either split into titled groups or kept in one untitled section, and
 * sections without bags are dropped before the list sees them. The footer sums the bags as they
 * were given, so grouping does not change it.
 */
import { SectionList, StyleSheet, useWindowDimensions, View } from 'react-native'
import { Text } from 'react-native-paper'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { t } from '@/app/core/texts'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'
import { BottomSheet, type ModalController, SheetHeader, useModalController } from '@/app/kit/sheets'
import type { JuteBagId } from '@/domain/processing'
import type { JuteBagListItem } from './JuteBagListItem'
import { JuteBagRow } from './JuteBagRow'
import { useJuteBagLabels } from './useJuteBagLabels'

type AllJuteBagsDialogArgs = {
  juteBags: readonly JuteBagListItem[]
  title?: string
  /** By how far they are. Otherwise the bags stand in the given order. */
  isGrouped?: boolean
  /** The footer speaks of the total weight, and not of what is weighed so far. */
  showsTotal?: boolean
}

export const useAllJuteBagsDialogController = () => useModalController<AllJuteBagsDialogArgs, JuteBagId>()

/** Lists jute bags, and answers with the one that is pressed. */
export function AllJuteBagsDialog({ controller }: { controller: ModalController<AllJuteBagsDialogArgs, JuteBagId> }) {
  const { data, isOpen, ref, resolve } = controller
  const { height } = useWindowDimensions()
  const { bottom } = useSafeAreaInsets()
  const styles = getStyles(useAppTheme())
  const copy = useAllJuteBagsDialogCopy()
  // The hooks above run on each render, also while there is no data. This return has to stay below
  // them, because React needs the same hooks in the same order every time.
  if (!data) return null

  // A default steps in only where the caller left the option undefined, so grouping is on unless
  // `false` is passed.
  const { juteBags, title = copy.title, isGrouped = true, showsTotal = false } = data
  // Ungrouped bags become one section with an empty title, for which no header is drawn. Dropping
  // empty sections keeps a title from standing over nothing. It also lets the hint for an empty
  // list appear, since a section without rows would still count as content for the list.
  const sections = (isGrouped ? groupsOf(juteBags, copy) : [{ title: '', data: juteBags }]).filter(
    ({ data }) => data.length > 0,
  )
  // Without an id the caller can tell that no bag was chosen.
  const onBack = () => resolve()
  return (
    <BottomSheet
      isOpen={isOpen}
      bottomSheetRef={ref}
      onBack={onBack}
      scrolls={false}
      snapPoints={[Math.round(height * SHARE_OF_WINDOW - bottom)]}
    >
      <SheetHeader title={title} onBack={onBack} />
      <SectionList
        style={styles.list}
        sections={sections}
        keyExtractor={item => item.juteBagId}
        stickySectionHeadersEnabled={false}
        renderSectionHeader={({ section }) =>
          section.title ? (
            <Text variant="titleSmall" role="heading" style={styles.groupTitle}>
              {section.title}
            </Text>
          ) : null
        }
        renderItem={({ item, index, section }) => (
          <View style={[styles.row, index === 0 && styles.first, index === section.data.length - 1 && styles.last]}>
            <JuteBagRow item={item} onPress={() => resolve(item.juteBagId)} />
          </View>
        )}
        ListEmptyComponent={<Text style={styles.hint}>{copy.noJuteBagsHint}</Text>}
      />
      <Text variant="titleMedium" style={styles.footer}>
        {showsTotal ? copy.totalValue(sumOf(juteBags)) : copy.weighedValue(sumOf(juteBags))}
      </Text>
    </BottomSheet>
  )
}

/**
 * The sheet has one fixed height, from which the bottom inset is taken off: a window of 800 with
 * an inset of 34 gives 800 * 0.85 - 34 = 646.
 */
const SHARE_OF_WINDOW = 0.85

/**
 * Each bag lands in exactly one group. Discarded is tested before closed, and closed before
 * weighed: a bag that is discarded, closed and weighed stands only under discarded, and one that
 * is closed but not weighed stands under sealed.
 */
const groupsOf = (juteBags: readonly JuteBagListItem[], copy: ReturnType<typeof useAllJuteBagsDialogCopy>) => {
  const kept = juteBags.filter(item => !item.isDiscarded)
  const open = kept.filter(item => !item.isClosed)
  // This is the order on the screen. Within a group the bags keep the order in which they were
  // given.
  return [
    { title: copy.unweighedTitle, data: open.filter(item => !item.isWeighed) },
    { title: copy.weighedTitle, data: open.filter(item => item.isWeighed) },
    { title: copy.sealedTitle, data: kept.filter(item => item.isClosed) },
    { title: copy.discardedTitle, data: juteBags.filter(item => item.isDiscarded) },
  ]
}

/** In the list of one batch, only what that batch put into each bag; else all that is in it. */
const sumOf = (juteBags: readonly JuteBagListItem[]) =>
  juteBags.reduce(
    (sum, { thisBatchWeightInGrams, isWeighed, totalWeightInGrams }) =>
      sum + (thisBatchWeightInGrams ?? (isWeighed ? totalWeightInGrams : 0)),
    0,
  )

const useAllJuteBagsDialogCopy = () => {
  const { weightValue, weightOrTonsValue } = useJuteBagLabels()
  return {
    title: t('general.juteBags.allJuteBags.title'),
    unweighedTitle: t('general.juteBags.allJuteBags.unweighedTitle'),
    weighedTitle: t('general.juteBags.allJuteBags.weighedTitle'),
    sealedTitle: t('general.juteBags.allJuteBags.sealedTitle'),
    discardedTitle: t('general.juteBags.allJuteBags.discardedTitle'),
    noJuteBagsHint: t('general.juteBags.allJuteBags.noJuteBagsHint'),
    weighedValue: (grams: number) => t('general.juteBags.allJuteBags.weighedValue', { weight: weightValue(grams) }),
    // The total goes through another formatter than the weighed sum, so the same grams may read
    // differently in the two footers.
    totalValue: (grams: number) => t('general.juteBags.allJuteBags.totalValue', { weight: weightOrTonsValue(grams) }),
  }
}

/**
 * A bag that is alone in its group is both first and last, and so gets four round corners and no
 * line above it.
 */
const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    list: { flex: 1 },
    groupTitle: {
      paddingTop: styleTokens.spacing.md,
      paddingBottom: styleTokens.spacing.sm,
      fontWeight: '700',
      color: colors.onSurfaceVariant,
    },
    row: { borderTopWidth: 1, borderColor: colors.outlineVariant, backgroundColor: colors.surface },
    // The rows of a group form one card.
    first: {
      borderTopWidth: 0,
      borderTopLeftRadius: styleTokens.radius.md,
      borderTopRightRadius: styleTokens.radius.md,
    },
    last: { borderBottomLeftRadius: styleTokens.radius.md, borderBottomRightRadius: styleTokens.radius.md },
    hint: {
      paddingVertical: styleTokens.spacing.xl,
      textAlign: 'center',
      color: colors.onSurfaceVariant,
    },
    footer: {
      paddingTop: styleTokens.spacing.md,
      borderTopWidth: 1,
      borderColor: colors.outlineVariant,
      fontWeight: '700',
      textAlign: 'center',
    },
  })
