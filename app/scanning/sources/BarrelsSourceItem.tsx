/*
 * Draws a card for one source of barrels: when and where, a bar that unfolds the barrels, and the
 * totals. The texts come ready from useBarrelsSourceItem, while the unfolded rows read the barrels
 * straight from the source's subgroups. The contents on show decide which volume and weight count,
 * for the hook and the rows alike. A press on the card is caught by a layer beneath the texts, so
 * whatever lies above it must let touches through. The card keeps just one state, whether it is
 * unfolded; being selected is up to the caller.
 */
import { type ReactNode, useState } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { ScanListItem, WhichVolume, WhichWeight } from '@/app/components/barrels'
import { hasScreen, navigate, ROUTES } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { type AppTheme, Glyph, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { CheckMark } from '@/app/kit/buttons/CheckBox'
import { TouchArea } from '@/app/kit/buttons/TouchArea'
import { StarIcon, WarningIcon } from '@/app/kit/icons'
import { BARREL_CONTENTS_STATUS_FILLED, type BarrelContentsStatus } from '@/domain/collection'
import { useBarrelsSourceItem } from './useBarrelsSourceItem'
import type { BarrelSource, BarrelSourceSubgroup, BarrelsSourceContext } from './vocabulary'

type BarrelsSourceItemProps = {
  source: BarrelSource
  sourceContext: BarrelsSourceContext
  /** The contents that the screen shows now. */
  viewType: BarrelContentsStatus
  /** Of filled barrels. */
  withWeight?: WhichWeight
  /** Given, the card is one of several to choose from. */
  isSelected?: boolean
  /** Whether only one of them can be chosen, or as many as people tick. */
  choice?: 'radio' | 'checkbox'
  /**
   * Without it the touch layer is left out and the card is plain text, though the bar and the
   * note's button still work.
   */
  onPress?: () => void
  /**
   * Comes after the card's own style, so it wins where both set the same property.
   */
  style?: StyleProp<ViewStyle>
}

/** Barrels that came or went together: when, from or to whom, and what they add up to. */
export function BarrelsSourceItem({
  source,
  sourceContext,
  viewType,
  withWeight = WhichWeight.Dry,
  isSelected,
  choice = 'radio',
  onPress,
  style,
}: BarrelsSourceItemProps) {
  // Belongs to this card alone, so several can be open at once. While it is false the barrels'
  // rows aren't rendered at all, which keeps a long list of cards light.
  const [isOpen, setIsOpen] = useState(false)
  const theme = useAppTheme()
  const styles = getStyles(theme)
  const isFilled = viewType === BARREL_CONTENTS_STATUS_FILLED
  // One object for the hook and the rows, so that the totals and the lines below them can't be
  // asked for different measures. A weight is passed on for filled barrels only: with empty ones
  // in view the default of WhichWeight.Dry is dropped, and the volume is that of the barrel
  // instead of the harvest.
  const measures = {
    withVolume: isFilled ? WhichVolume.Harvest : WhichVolume.Barrel,
    withWeight: isFilled ? withWeight : undefined,
  }
  const item = useBarrelsSourceItem({ source, sourceContext, isFilled, ...measures })
  // A constant of its own keeps its narrowed type inside the onPress callback below, which a
  // property read from the item there would lose.
  const { grn } = item

  // The order matters: the touch layer is positioned absolutely and comes first, so its later
  // siblings are drawn over it. Those with pointerEvents "none" let a press fall through to it;
  // the location row uses "box-none", since its own button must still be pressable while the name
  // beside it is not. The layer is a button as long as isSelected is undefined; with true or false
  // it becomes a radio or a checkbox. Its label is put together from location and count, as the
  // texts aren't its children.
  return (
    <View style={[styles.card, style]}>
      {/* Lies under the texts, beside the buttons: a button within a button can't be found by a screen reader. */}
      {onPress && (
        <TouchArea
          role={isSelected === undefined ? 'button' : choice}
          aria-checked={isSelected}
          aria-label={[item.location, item.barrelCountLabel].filter(Boolean).join(', ')}
          onPress={onPress}
          style={styles.touchArea}
          pressedStyle={styles.pressed}
        />
      )}
      <View pointerEvents="none" style={styles.texts}>
        {item.time && <Row label={item.timeLabel}>{<Text variant="titleMedium">{item.time}</Text>}</Row>}
        <Row label={item.fromLabel}>
          {item.isDomestic && (
            <>
              <WarningIcon width={20} height={20} color={theme.colors.onWarningContainer} />
              <Text variant="bodyMedium">{t('general.barrelsSourceItem.domestic')}</Text>
            </>
          )}
        </Row>
      </View>
      <View pointerEvents="box-none" style={styles.locationRow}>
        <View pointerEvents="none" style={styles.location}>
          {isSelected !== undefined && choice === 'checkbox' && <CheckMark isChecked={isSelected} />}
          <Text variant="titleLarge" style={styles.name}>
            {item.location}
          </Text>
        </View>
        {grn && hasScreen(ROUTES.VIEW_GRN) && (
          <TouchArea onPress={() => navigate(ROUTES.VIEW_GRN, grn)} style={styles.grnButton}>
            <Text variant="labelLarge">{t('general.barrelsSourceItem.showGrnButton')}</Text>
          </TouchArea>
        )}
      </View>
      {item.plotLocation && (
        <View pointerEvents="none" style={styles.texts}>
          <Row label={t('general.barrelsSourceItem.fromPlot')}>
            <Text variant="titleMedium">{item.plotLocation}</Text>
          </Row>
        </View>
      )}
      <TouchArea aria-expanded={isOpen} onPress={() => setIsOpen(!isOpen)} style={styles.bar}>
        <Text variant="labelLarge">{t('general.barrelsSourceItem.showBarrelsList')}</Text>
        <Glyph name={isOpen ? 'menu-up' : 'menu-down'} size={24} color={theme.colors.onSurface} />
      </TouchArea>
      {isOpen &&
        source.subgroups.map((subgroup, index) => (
          <Subgroup key={subgroup.key} subgroup={subgroup} isEven={index % 2 === 0} {...measures} />
        ))}
      <View pointerEvents="none" style={styles.summary}>
        <Text variant="titleMedium" style={styles.total}>
          {item.barrelCountLabel}
        </Text>
        <Text variant="titleMedium" style={styles.total}>
          {item.totalNumberLabel}
        </Text>
      </View>
    </View>
  )
}

/**
 * The label grows to fill the line, which pushes the children to the far end. When both don't fit,
 * the children wrap onto the next line. They may also be nothing, as for a source that isn't
 * domestic.
 */
function Row({ label, children }: { label: string; children: ReactNode }) {
  const { colors } = useAppTheme()
  return (
    <View style={rowStyles.row}>
      <Text variant="bodyMedium" style={[rowStyles.label, { color: colors.onSurfaceVariant }]}>
        {label}
      </Text>
      {children}
    </View>
  )
}

type SubgroupProps = {
  /**
   * Holds the barrels and, where there is one, a further `subgroup` with the farm and its quality
   * control. Empty barrels come without it.
   */
  subgroup: BarrelSourceSubgroup
  /** Neighbouring plots stand apart by their colour. */
  isEven: boolean
  withVolume: WhichVolume
  withWeight?: WhichWeight
}

/**
 * The inner `subgroup` is renamed to plot here, and what is left of the props is just the two
 * measures, handed on to each row. A new prop would reach ScanListItem too unless it is taken out
 * by name. Without a plot there is no header, and the background is the plain surface.
 */
function Subgroup({ subgroup: { subgroup: plot, barrels }, isEven, ...measures }: SubgroupProps) {
  const { colors } = useAppTheme()
  // Follows the position in the list, counted from 0: the first and third plots get
  // surfaceContainerLow, the second surfaceContainerLowest.
  const plotColor = isEven ? colors.surfaceContainerLow : colors.surfaceContainerLowest
  const separator = { borderBottomWidth: 1, borderBottomColor: colors.outlineVariant }
  return (
    <View style={{ backgroundColor: plot ? plotColor : colors.surface }}>
      {plot && (
        <View style={rowStyles.plotHeader}>
          <Text variant="titleSmall" style={rowStyles.plotName}>
            {t('general.barrelsSourceItem.plot', { plotName: plot.farm?.name })}
          </Text>
          {plot.qualityControlDone && (
            <>
              <Text variant="labelLarge">{t('general.barrelsSourceItem.qc')}</Text>
              <StarIcon width={16} height={16} />
            </>
          )}
        </View>
      )}
      {barrels.exportArray().map(barrel => (
        <ScanListItem key={barrel.id} barrel={barrel} style={separator} {...measures} />
      ))}
    </View>
  )
}

/**
 * Nothing in here depends on the theme, so it is made once for the module. Colours are added where
 * the rows are rendered.
 */
const rowStyles = StyleSheet.create({
  // A long value stands below its label.
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: styleTokens.spacing.sm },
  label: { flexGrow: 1 },
  plotHeader: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: styleTokens.spacing.sm,
    minHeight: 40,
    paddingHorizontal: styleTokens.spacing.md,
  },
  plotName: { flex: 1 },
})

/**
 * Made from the theme on each render, so the colours follow a change of theme. The card has
 * padding at the top only, because the bar and the summary run over its full width and bring their
 * own. The automatic left margin keeps the note's button at the right edge, even when it has
 * wrapped onto a line of its own.
 */
const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    card: {
      paddingTop: styleTokens.spacing.normal,
      borderRadius: styleTokens.radius.lg,
      backgroundColor: colors.surfaceContainer,
    },
    // A little larger than the card: its bar would lie over the ring of the focus.
    touchArea: { position: 'absolute', inset: -3, borderRadius: styleTokens.radius.lgInc },
    pressed: { backgroundColor: colors.surfaceContainerHighest },
    texts: { gap: styleTokens.spacing.xs, paddingHorizontal: styleTokens.spacing.md },
    locationRow: {
      flexDirection: 'row',
      // Beside a name in large letters the button would have no room.
      flexWrap: 'wrap',
      alignItems: 'center',
      gap: styleTokens.spacing.sm,
      minHeight: 40,
      paddingHorizontal: styleTokens.spacing.md,
    },
    location: {
      flexGrow: 1,
      flexShrink: 1,
      flexDirection: 'row',
      alignItems: 'center',
      gap: styleTokens.spacing.normal,
    },
    name: { flexShrink: 1, fontWeight: '700' },
    grnButton: {
      minHeight: TOUCH_TARGET,
      marginVertical: styleTokens.spacing.xs,
      marginLeft: 'auto',
      justifyContent: 'center',
      paddingHorizontal: styleTokens.spacing.md,
      borderWidth: 1,
      borderColor: colors.outline,
      borderRadius: styleTokens.radius.full,
    },
    bar: {
      flexDirection: 'row',
      justifyContent: 'space-between',
      alignItems: 'center',
      minHeight: TOUCH_TARGET,
      marginTop: styleTokens.spacing.sm,
      paddingHorizontal: styleTokens.spacing.md,
      backgroundColor: colors.surfaceContainerHigh,
    },
    summary: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'space-between',
      columnGap: styleTokens.spacing.sm,
      padding: styleTokens.spacing.md,
      borderTopWidth: 1,
      borderTopColor: colors.outlineVariant,
    },
    total: { fontWeight: '700' },
  })
