/*
 * Lays out the barrels inside the shared frame for tag lists. One hook supplies both the list
 * state and the pager: a press on a row hands its barrel to `list.look`, the frame shows barrels
 * through `renderInfo`, and the register dialog listens to the controller in
 * `list.sheets.registering`.
 */
import { StyleSheet } from 'react-native'
import { ScanListItem } from '@/app/components/barrels'
import { useAppTheme } from '@/app/core/theme'
import { PagedList } from '@/app/frame/screen'
import { BarrelDetails } from '../BarrelDetails'
import { NfcTagsListLayout } from '../lists/NfcTagsListLayout'
import { RegisterBarrelDialog } from './RegisterBarrelDialog'
import { useNfcBarrels } from './useNfcBarrels'

/** Where barrels are registered and their tags looked after. */
export function NfcBarrelsScreen() {
  const { colors } = useAppTheme()
  // The screen keeps no state of its own. Frame, rows and register dialog must all get this same
  // `list`, or a pressed row would reach another list's sheets.
  const { list, barrels } = useNfcBarrels()
  return (
    <NfcTagsListLayout
      list={list}
      renderInfo={barrel => <BarrelDetails barrel={barrel} />}
      registerDialog={<RegisterBarrelDialog controller={list.sheets.registering} />}
    >
      <PagedList
        pager={barrels}
        hint={list.copy.notFoundLabel}
        failedLabel={list.copy.failedToLoadLabel}
        renderRow={barrel => (
          <ScanListItem
            barrel={barrel}
            withRfidTagStatus
            disabled={false}
            pressable
            onPress={() => list.look(barrel)}
            style={[styles.row, { borderColor: colors.outlineVariant }]}
          />
        )}
      />
    </NfcTagsListLayout>
  )
}

const styles = StyleSheet.create({ row: { borderBottomWidth: StyleSheet.hairlineWidth } })
