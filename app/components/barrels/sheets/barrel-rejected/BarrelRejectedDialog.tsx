/*
 * Tells why a barrel was turned down, under a title chosen by the rejection type, and offers no
 * choice: both ways back resolve without a value. The barrel itself may be missing, in which case
 * the marked row is left out and `BarrelInfo` receives `undefined`.
 */
import { StyleSheet, View } from 'react-native'
import { styleTokens } from '@/app/core/theme'
import { WarningIcon } from '@/app/kit/icons'
import { BottomSheet, SheetHeader } from '@/app/kit/sheets'
import { BarrelInfo } from '../../barrel-info'
import { MarkedBarrelItem } from '../MarkedBarrelItem'
import type { BarrelRejectedController } from './useBarrelRejectedController'
import { useBarrelRejectedDialogCopy } from './useBarrelRejectedDialogCopy'

/** A barrel was read that may not join the list. */
export function BarrelRejectedDialog({ controller }: { controller: BarrelRejectedController }) {
  const copy = useBarrelRejectedDialogCopy()
  const { ref, isOpen, data, resolve } = controller
  if (!data) return null

  // The arrow drops whatever arguments the handlers pass, so the result stays `undefined`.
  const close = () => resolve()
  return (
    <BottomSheet bottomSheetRef={ref} isOpen={isOpen} onBack={close}>
      <SheetHeader title={copy.titleLabels[data.rejectionType]} onBack={close} />
      <View style={styles.content}>
        <WarningIcon />
        {data.barrel && <MarkedBarrelItem barrel={data.barrel} style={styles.barrel} />}
      </View>
      <BarrelInfo barrel={data.barrel} />
    </BottomSheet>
  )
}

/**
 * The content is centred for the icon, and `barrel` stretches the row back to full width.
 */
const styles = StyleSheet.create({
  content: { alignItems: 'center', gap: styleTokens.spacing.md, paddingVertical: styleTokens.spacing.md },
  barrel: { alignSelf: 'stretch' },
})
