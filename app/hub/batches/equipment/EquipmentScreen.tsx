/*
 * Frames a list of tumblers or drying tables and a sheet about the chosen one. The caller brings
 * the load and says how the list and the info are drawn, while the guard and the controller of the
 * sheet live here. Choosing an item in the list opens the sheet with it, and the info in the sheet
 * gets a handler that leads on to a batch.
 */
import type { ReactElement, ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { useViewBatchDetails } from '@/app/components/batches'
import { NfcInfoSheet, useNfcInfoController } from '@/app/components/tags'
import { styleTokens } from '@/app/core/theme'
import { useScreenGuard } from '@/app/frame/guard'
import type { Load } from '@/app/frame/queries'
import { Screen } from '@/app/frame/screen'
import type { BatchId, DryingTable, Tumbler } from '@/domain/processing'

type EquipmentScreenProps<Equipment> = {
  title: string
  hint: string
  failedLabel: string
  load: Load<Equipment[]>
  /**
   * The item itself has to be passed to onSelect, as it goes straight to the sheet and on to
   * renderInfo.
   */
  renderList: (equipment: Equipment[], onSelect: (chosen: Equipment) => void) => ReactElement
  infoTitle: string
  renderInfo: (chosen: Equipment, onBatchPress?: (batchId: BatchId) => void) => ReactNode
}

/** What batches lie in or on at the hub. Each one can be looked at, and leads to its batches. */
export function EquipmentScreen<Equipment extends Tumbler | DryingTable>(props: EquipmentScreenProps<Equipment>) {
  // What is not taken out here goes on to Screen as it is, and so would a prop that is added
  // later.
  const { infoTitle, renderInfo, renderList, ...screen } = props
  const { bottom } = useSafeAreaInsets()
  const guard = useScreenGuard({ isOnline: true, requestGeolocation: false })
  const info = useNfcInfoController<Equipment>()
  // The hook is given the sheet's resolve, which ties going to a batch to the sheet that is open.
  const viewBatch = useViewBatchDetails(info.resolve)
  return (
    <Screen
      {...screen}
      guard={guard}
      sheets={
        <NfcInfoSheet
          controller={info}
          title={infoTitle}
          withTagActions={false}
          renderInfo={chosen => renderInfo(chosen, viewBatch)}
        />
      }
    >
      {equipment => (
        <View style={[styles.list, { paddingBottom: bottom }]}>
          {renderList(equipment, chosen => void info.open(chosen))}
        </View>
      )}
    </Screen>
  )
}

const styles = StyleSheet.create({ list: { flex: 1, paddingHorizontal: styleTokens.spacing.md } })
