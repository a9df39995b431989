/*
 * Draws one storage as a card that can be pressed, with its label, how much is in it and, if it
 * has a capacity, a badge that says whether it is busy. The card hands the whole item back to
 * onPress, so the caller needs no lookup.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { useJuteBagLabels } from '@/app/components/jute-bags'
import { t } from '@/app/core/texts'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '@/app/kit/buttons/TouchArea'
import { ListDotIcon } from '@/app/kit/icons'
import type { StorageItem } from './useStorages'

type StorageCardProps = { item: StorageItem; onPress: (item: StorageItem) => void }

/** How full a storage is. */
export function StorageCard({ item, onPress }: StorageCardProps) {
  const styles = getStyles(useAppTheme())
  const filledLabel = useFilledLabel()
  // The badge depends on the capacity being defined and not on its being truthy, so a capacity of
  // 0 still gets one.
  return (
    <TouchArea onPress={() => onPress(item)} style={styles.card}>
      <View style={styles.texts}>
        <Text variant="titleMedium">{item.label}</Text>
        <Text variant="bodyMedium" style={styles.filled}>
          {filledLabel(item)}
        </Text>
      </View>
      {item.capacityInGrams !== undefined && <BusyBadge isBusy={item.isBusy} />}
    </TouchArea>
  )
}

function BusyBadge({ isBusy }: { isBusy: boolean }) {
  const theme = useAppTheme()
  const styles = getStyles(theme)
  const { colors } = theme
  // Text and dot share this colour. It has to change together with the background below, since
  // each of the two belongs to one container colour.
  const color = isBusy ? colors.onErrorContainer : colors.onSuccessContainer
  return (
    <View style={[styles.badge, { backgroundColor: isBusy ? colors.errorContainer : colors.successContainer }]}>
      <ListDotIcon color={color} />
      <Text variant="labelLarge" style={{ color }}>
        {t(isBusy ? 'hub.storage.busy' : 'hub.storage.available')}
      </Text>
    </View>
  )
}

/**
 * Answers with a function, so that the hook runs at the top of the card and the text can be made
 * inside the markup.
 */
const useFilledLabel = () => {
  const { tonsAmount, tonsValue, tonsLimitValue } = useJuteBagLabels()
  // Without a capacity only the filled weight is told. With one, both weights go into a single
  // text, and each has its own formatter.
  return ({ filledInGrams, capacityInGrams }: StorageItem) =>
    capacityInGrams === undefined
      ? t('hub.storage.filledValue', { filled: tonsValue(filledInGrams) })
      : t('hub.storage.filledOfValue', { filled: tonsAmount(filledInGrams), capacity: tonsLimitValue(capacityInGrams) })
}

/**
 * Needs the theme for the card's background and the colour of the filled text. The badge's colours
 * are left out, as they depend on isBusy as well.
 */
const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    card: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: styleTokens.spacing.normal,
      padding: styleTokens.spacing.md,
      borderRadius: styleTokens.radius.md,
      backgroundColor: colors.surfaceContainer,
    },
    texts: { flex: 1 },
    filled: { color: colors.onSurfaceVariant },
    badge: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: styleTokens.spacing.xs,
      paddingVertical: styleTokens.spacing.xs,
      paddingHorizontal: styleTokens.spacing.sm,
      borderRadius: styleTokens.radius.sm,
    },
  })
