/*
 * Shows the first step: a title with a picture, an error if there is one, and the tumblers to
 * choose from. The component only draws what useTumblerChoice holds and reports a tap through
 * select.
 */
import { StyleSheet, View } from 'react-native'
import { EquipmentScanTitle } from '@/app/components/equipment'
import { TumblersList } from '@/app/components/tumblers'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { Hint } from '@/app/frame/screen'
import { ErrorText } from '@/app/kit/forms'
import { TumblerImage } from '@/app/kit/pictures'
import type { TumblerChoice } from './useTumblerChoice'

/** Where the batch goes: by a tap on the list or by the tumbler's tag. */
export function SelectTumblerStep({ choice }: { choice: TumblerChoice }) {
  // The hint for an empty result stands for a facility without tumblers. A failed load is told
  // apart one level up, where NewBatchScreen gives the same load to the Screen with a label for
  // the failure.
  const { load, error, selected, flash, usedTumblerIds, batchLabels, select } = choice
  return (
    <View style={styles.step}>
      <EquipmentScanTitle title={t('hub.batchFlow.newBatchScreen.selectTumblerTitle')} image={TumblerImage} />
      <ErrorText error={error} variant="titleMedium" />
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

/**
 * The step fills the height it is given and the list takes what title and error leave over.
 */
const styles = StyleSheet.create({
  step: { flex: 1, gap: styleTokens.spacing.normal, paddingHorizontal: styleTokens.spacing.md },
  list: { flex: 1 },
})
