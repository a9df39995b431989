import { Image, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { ScanIndicator } from '@/app/components/barrels'
import { TumblersList } from '@/app/components/tumblers'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { Hint } from '@/app/frame/screen'
import { TumblerImage } from '@/app/kit/pictures'
import type { TumblerChoice } from './useTumblerChoice'

/** Where the batch goes: by a tap on the list or by the tumbler's tag. */
export function SelectTumblerStep({ choice }: { choice: TumblerChoice }) {
  const { colors } = useAppTheme()
  const { load, error, selected, flash, usedTumblerIds, batchLabels, select } = choice
  return (
    <View style={styles.step}>
      <View style={styles.titleRow}>
        <Image source={TumblerImage} resizeMode="contain" style={styles.image} aria-hidden />
        <Text variant="headlineSmall" style={styles.title}>
          {t('hub.batchFlow.newBatchScreen.selectTumblerTitle')}
        </Text>
        <ScanIndicator />
      </View>
      {error && (
        <Text variant="titleMedium" role="alert" style={[styles.error, { color: colors.error }]}>
          {error}
        </Text>
      )}
      {load.result.length > 0 ? (
        <TumblersList
          tumblers={load.result}
          flash={flash}
          selectedTumblerId={selected?.id}
          usedTumblerIds={usedTumblerIds}
          batchLabels={batchLabels}
          onSelect={select}
          style={styles.list}
        />
      ) : (
        <Hint text={t('hub.batchFlow.newBatchScreen.noTumblersHint')} />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  step: { flex: 1, gap: styleTokens.spacing.normal, paddingHorizontal: styleTokens.spacing.md },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.normal },
  image: { width: 56, height: 56 },
  title: { flex: 1 },
  error: { textAlign: 'center' },
  list: { flex: 1 },
})
