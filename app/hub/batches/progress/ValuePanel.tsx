/*
 * Extends InfoPanel with one large value and, beside it, an optional link. Icon, title, action and
 * style pass through untouched, so the action is there with or without a value.
 */
import type { ComponentProps } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { Glyph, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { ringRoom } from '@/app/kit/buttons/ringRoom'
import { TouchArea } from '@/app/kit/buttons/TouchArea'
import { InfoPanel } from '@/app/kit/controls'

type ValuePanelProps = Pick<
  ComponentProps<typeof InfoPanel>,
  'icon' | 'title' | 'actionLabel' | 'onActionPress' | 'style'
> & {
  /**
   * Just undefined hides the row; an empty string still draws it, so callers should pass undefined
   * when there is nothing to show.
   */
  value?: string
  /** Leads on from a value. */
  linkLabel?: string
  /**
   * Has an effect just together with linkLabel and a value, as the link is drawn inside the row of
   * the value.
   */
  onLinkPress?: () => void
}

/** A panel about one value that is written large. */
export function ValuePanel({ value, linkLabel, onLinkPress, ...panel }: ValuePanelProps) {
  const { colors } = useAppTheme()
  return (
    <InfoPanel {...panel}>
      {value !== undefined && (
        <View style={styles.row}>
          <Text variant="headlineMedium" style={styles.value}>
            {value}
          </Text>
          {linkLabel && (
            <TouchArea onPress={onLinkPress} style={styles.link}>
              <Text variant="bodyLarge">{linkLabel}</Text>
              <Glyph name="chevron-right" size={24} color={colors.onSurface} />
            </TouchArea>
          )}
        </View>
      )}
    </InfoPanel>
  )
}

/**
 * The value takes the free width, which pushes the link to the far end.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.sm },
  value: { flex: 1 },
  link: { flexDirection: 'row', alignItems: 'center', minHeight: TOUCH_TARGET, ...ringRoom },
})
