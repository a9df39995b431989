/*
 * Shows the alert at the head of a shared queue and hands the pressed button's index back to it.
 * The host keeps no state: it subscribes to the queue, draws whatever is current, and draws
 * nothing when there is none.
 */
import { useId, useSyncExternalStore } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { alertQueue, type WaitingAlert } from '@/app/platform/alertQueue'
import { Layer, useLayerBackButton } from '../layers'
import { DialogAction } from './DialogAction'
import { DialogFrame } from './DialogFrame'

/**
 * A back button handler that does nothing, as an alert has to be answered by one of its buttons.
 */
const stay = () => {}

/** Draws the alerts of a platform that has none of its own, one after the other. */
export function AlertHost() {
  // React compares snapshots by identity, so `current` has to return the same object until the
  // queue changes.
  const alert = useSyncExternalStore(alertQueue.subscribe, alertQueue.current, alertQueue.current)
  useLayerBackButton('alert', alert && stay)
  if (!alert) return null
  return (
    <Layer kind="alert">
      <AlertPanel key={alert.id} {...alert} />
    </Layer>
  )
}

/**
 * Buttons answer by position: the second of two gives 1. The labels are keys too, so they must
 * differ within one alert.
 */
function AlertPanel({ title, message, buttons, answer }: WaitingAlert) {
  const { colors } = useAppTheme()
  const titleId = useId()
  const messageId = useId()
  return (
    <DialogFrame titleId={titleId} contentId={messageId}>
      <View style={styles.texts}>
        <Text variant="titleLarge" role="heading" nativeID={titleId}>
          {title}
        </Text>
        <Text variant="bodyLarge" nativeID={messageId}>
          {message}
        </Text>
      </View>
      <View style={styles.actions}>
        {buttons.map((label, index) => (
          <DialogAction key={label} label={label} color={colors.primary} onPress={() => answer(index)} />
        ))}
      </View>
    </DialogFrame>
  )
}

const styles = StyleSheet.create({
  texts: { alignSelf: 'stretch', gap: styleTokens.spacing.normal, paddingHorizontal: styleTokens.spacing.lg },
  actions: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    paddingHorizontal: styleTokens.spacing.lg,
  },
})
