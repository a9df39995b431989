/*
 * Lets people choose one of three barrel types from a row of radio buttons. The component doesn't
 * keep the choice: a press reports the type through `onSelect`, and the buttons change when the
 * parent passes a new `selectedType`. The volumes and tare weights in the texts come from the
 * domain functions, so they follow a change made there.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '@/app/kit/buttons/TouchArea'
import { SmallBarrelIcon, StandartBarrelIcon } from '@/app/kit/icons'
import {
  BARREL_TYPE_SMALL,
  BARREL_TYPE_STANDARD,
  BARREL_TYPE_STANDARD2,
  type BarrelType,
  barrelTypeTareWeightInGrams,
  barrelTypeVolume,
} from '@/domain/collection'
import { capitalizeFirstLetter } from './barrel-info'

type BarrelTypeSelectionProps = {
  /**
   * Without it no button is checked.
   */
  selectedType?: BarrelType
  onSelect: (type: BarrelType) => void
  style?: StyleProp<ViewStyle>
}

const volumeOf = (type: BarrelType) => t('common.liters', { count: barrelTypeVolume(type) })
/**
 * The domain gives the tare in grams and the text takes kilograms: 9500 would be passed on as 9.5.
 */
const volumeAndTareOf = (type: BarrelType) =>
  `${volumeOf(type)}, ${t('common.weight', { count: barrelTypeTareWeightInGrams(type) / 1000 })}`

/**
 * Looks the texts up at each render rather than once when the module loads. The small type shows
 * its volume alone, and the two standard ones add the tare weight.
 */
const useBarrelTypeSelectionCopy = () => ({
  titleLabel: t('general.barrelTypeSelection.title'),
  smallTitle: capitalizeFirstLetter(t('common.small')),
  smallSubtitle: volumeOf(BARREL_TYPE_SMALL),
  standardOldTitle: t('common.standardOld'),
  standardOldSubtitle: volumeAndTareOf(BARREL_TYPE_STANDARD),
  standardNewTitle: t('common.standardNew'),
  standardNewSubtitle: volumeAndTareOf(BARREL_TYPE_STANDARD2),
})

export function BarrelTypeSelection({ selectedType, onSelect, style }: BarrelTypeSelectionProps) {
  const copy = useBarrelTypeSelectionCopy()
  const theme = useAppTheme()
  // The order here is the order on screen. Each `type` may occur once, because it is also the
  // React key and what the selection is compared with. The two standard types share an icon, so
  // only their texts tell them apart.
  const choices = [
    { type: BARREL_TYPE_SMALL, title: copy.smallTitle, subtitle: copy.smallSubtitle, Icon: SmallBarrelIcon },
    {
      type: BARREL_TYPE_STANDARD,
      title: copy.standardOldTitle,
      subtitle: copy.standardOldSubtitle,
      Icon: StandartBarrelIcon,
    },
    {
      type: BARREL_TYPE_STANDARD2,
      title: copy.standardNewTitle,
      subtitle: copy.standardNewSubtitle,
      Icon: StandartBarrelIcon,
    },
  ] as const

  return (
    <View style={[styles.selection, style]}>
      <Text style={[styles.title, { color: theme.colors.onSurface }]}>{copy.titleLabel}</Text>
      <View role="radiogroup" aria-label={copy.titleLabel} style={styles.row}>
        {choices.map(({ type, title, subtitle, Icon }) => {
          // Compares the exact type, not the size: choosing one standard type leaves the other
          // unchecked.
          const isSelected = type === selectedType
          // Made for each button, as the colours depend on the theme and on the selection. Of
          // `look.icon` only the colour is used, because the icon takes it as a prop.
          const look = getStyles(theme, isSelected)
          return (
            <TouchArea
              key={type}
              role="radio"
              aria-checked={isSelected}
              onPress={() => onSelect(type)}
              style={look.button}
            >
              <Icon width={28} height={28} color={look.icon.color} />
              <Text style={look.text}>{title}</Text>
              <Text style={look.text}>{subtitle}</Text>
            </TouchArea>
          )
        })}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  selection: { gap: styleTokens.spacing.sm },
  title: { fontSize: 18, lineHeight: 24 },
  row: { flexDirection: 'row', gap: styleTokens.spacing.sm },
})

/**
 * The border is 2 wide in both states and only changes colour, so a button keeps its size when it
 * is chosen. A chosen button has the same colour for border and background, which makes the border
 * blend in.
 */
const getStyles = ({ colors }: AppTheme, isSelected: boolean) =>
  StyleSheet.create({
    button: {
      flex: 1,
      alignItems: 'center',
      paddingVertical: styleTokens.spacing.normal,
      paddingHorizontal: styleTokens.spacing.xs,
      borderWidth: 2,
      borderColor: isSelected ? colors.secondaryContainer : colors.outlineVariant,
      borderRadius: styleTokens.radius.lg,
      backgroundColor: isSelected ? colors.secondaryContainer : colors.surface,
    },
    icon: { color: isSelected ? colors.onSecondaryContainer : colors.onSurfaceVariant },
    text: {
      fontSize: 12,
      lineHeight: 20,
      textAlign: 'center',
      color: isSelected ? colors.onSecondaryContainer : colors.primary,
    },
  })
