import { useId, useSyncExternalStore } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { type AppTheme, colorsOpacity, styleTokens, useAppTheme } from '@/app/core/theme'
import { alertQueue, type WaitingAlert } from '@/app/platform/alertQueue'
import { Layer, useLayerBackButton } from '../layers'
import { DialogAction } from './DialogAction'

const stay = () => {}

/** Draws the alerts of a platform that has none of its own, one after the other. */
export function AlertHost() {
  const alert = useSyncExternalStore(alertQueue.subscribe, alertQueue.current, alertQueue.current)
  useLayerBackButton('alert', alert && stay)
  if (!alert) return null
  return (
    <Layer kind="alert">
      <AlertPanel key={alert.id} {...alert} />
    </Layer>
  )
}

function AlertPanel({ title, message, buttons, answer }: WaitingAlert) {
  const theme = useAppTheme()
  const styles = getStyles(theme)
  const titleId = useId()
  const messageId = useId()
  return (
    <View style={styles.window}>
      <View
        role="alertdialog"
        aria-modal
        aria-labelledby={titleId}
        aria-describedby={messageId}
        tabIndex={-1}
        style={styles.panel}
      >
        <Text variant="titleLarge" role="heading" nativeID={titleId}>
          {title}
        </Text>
        <Text variant="bodyLarge" nativeID={messageId}>
          {message}
        </Text>
        <View style={styles.actions}>
          {buttons.map((label, index) => (
            <DialogAction key={label} label={label} color={theme.colors.primary} onPress={() => answer(index)} />
          ))}
        </View>
      </View>
    </View>
  )
}

const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    window: {
      flex: 1,
      justifyContent: 'center',
      alignItems: 'center',
      padding: styleTokens.spacing.xl,
      backgroundColor: colors.scrim + colorsOpacity[50],
    },
    panel: {
      width: '100%',
      maxWidth: 400,
      gap: styleTokens.spacing.normal,
      padding: styleTokens.spacing.lg,
      paddingBottom: styleTokens.spacing.sm,
      borderRadius: styleTokens.radius.xl,
      backgroundColor: colors.surfaceContainerHigh,
    },
    actions: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end' },
  })
