/*
 * Shows a line of text, and a bar below it while received data is processed. The hook supplies the
 * progress, and `isArriving` decides both which text is shown and whether the bar is drawn.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { useSyncProgress } from '../sync'

const GAP = 30

/** Says what the application is busy with, and how far it is while data arrives. */
export function SyncProgress({ label }: { label: string }) {
  const { colors } = useAppTheme()
  const progress = useSyncProgress()
  // Progress may be missing, and a total of 0 would make the width below a division by zero. With
  // 5 of 20 done the bar is 25% wide.
  const isArriving = progress?.phase === 'processing' && progress.total > 0
  return (
    <>
      <Text variant="bodyMedium" role="status" style={[styles.label, { color: colors.onSurface }]}>
        {isArriving ? t('general.screenGuard.processingLabel') : label}
      </Text>
      {isArriving && (
        <View
          role="progressbar"
          aria-valuemin={0}
          aria-valuenow={progress.done}
          aria-valuemax={progress.total}
          style={[styles.track, { backgroundColor: colors.primaryContainer }]}
        >
          <View
            style={[
              styles.done,
              { width: `${(progress.done / progress.total) * 100}%`, backgroundColor: colors.primary },
            ]}
          />
        </View>
      )}
    </>
  )
}

const styles = StyleSheet.create({
  label: { marginTop: GAP, textAlign: 'center' },
  track: { width: '100%', height: 6, marginTop: GAP, borderRadius: styleTokens.radius.xs, overflow: 'hidden' },
  done: { height: '100%' },
})
