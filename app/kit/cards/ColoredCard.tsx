/*
 * Draws a tile whose border and ground take on a colour once it is selected. The card holds no
 * selection itself: the caller passes it in and changes it in answer to onPress. Selection and the
 * disabled state are turned into styles on each render, and the caller's own styles come after
 * them.
 */
import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native'
import { type AppTheme, colorsOpacity, colors as palettes, styleTokens, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '../buttons/TouchArea'

/**
 * An isSelected of false still makes a radio, only an unchecked one; leaving it out is what makes
 * a button.
 */
type ColoredCardProps = {
  label?: string
  /** Stands above the caption. */
  children?: ReactNode
  /** Given, the tile is one of several to choose from. Without it, it's a button. */
  isSelected?: boolean
  selectedColor?: string
  disabled?: boolean
  onPress?: () => void
  style?: StyleProp<ViewStyle>
  cardStyle?: StyleProp<ViewStyle>
  labelStyle?: StyleProp<TextStyle>
}

/** A tile to choose by its colour. */
export function ColoredCard({
  label,
  children,
  isSelected,
  selectedColor = palettes.facilityNeutralVariant[50],
  disabled = false,
  onPress,
  style,
  cardStyle,
  labelStyle,
}: ColoredCardProps) {
  // The colour goes in only while the tile is selected, so below an undefined colour stands for
  // "not selected".
  const styles = getStyles(useAppTheme(), isSelected ? selectedColor : undefined, disabled)
  return (
    <TouchArea
      role={isSelected === undefined ? 'button' : 'radio'}
      aria-checked={isSelected}
      disabled={disabled}
      onPress={onPress}
      style={[styles.box, style]}
      pressedStyle={null}
    >
      <View style={[styles.card, cardStyle]}>
        {children}
        <Text style={[styles.label, Boolean(children) && styles.labelUnderContent, labelStyle]}>{label}</Text>
      </View>
    </TouchArea>
  )
}

/**
 * Disabled wins over selected for the border, but the ground keeps the selected colour at half
 * opacity, so a locked choice can still be told apart.
 */
const getStyles = ({ colors, fonts }: AppTheme, selectedColor: string | undefined, isDisabled: boolean) => {
  // The opacity is joined to the end of the colour's text, so onSurface has to be in a notation
  // that takes such a suffix.
  const faintColor = colors.onSurface + colorsOpacity[10]
  return StyleSheet.create({
    box: { borderRadius: styleTokens.radius.lg, backgroundColor: isDisabled ? faintColor : undefined },
    card: {
      flexGrow: 1,
      minHeight: 120,
      justifyContent: 'center',
      alignItems: 'center',
      padding: styleTokens.spacing.sm,
      borderWidth: 2,
      borderColor: isDisabled ? faintColor : (selectedColor ?? colors.outlineVariant),
      borderRadius: styleTokens.radius.lg,
      backgroundColor: selectedColor ?? colors.surface,
      opacity: isDisabled ? 0.5 : 1,
    },
    label: {
      ...fonts.titleMedium,
      fontSize: 18,
      lineHeight: 18,
      textAlign: 'center',
      color: isDisabled || selectedColor ? colors.onSurface : colors.primary,
    },
    labelUnderContent: { marginTop: styleTokens.spacing.md },
  })
}
