/*
 * Tells the user in a bottom sheet why a barrel was turned away. The controller's data carries the
 * kind of rejection, which picks the title, and optionally a reason and the barrel. There is
 * nothing to choose, so the sheet ends without a value.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { WarningIcon } from '@/app/kit/icons'
import { BottomSheet, SheetHeader, useModalController } from '@/app/kit/sheets'
import type { Barrel } from '@/domain/collection'
import { BarrelInfo } from '../barrel-info'
import { capitalizeFirstLetter } from '../barrel-info/readableText'
import { MarkedBarrelItem } from './MarkedBarrelItem'

/**
 * The values double as keys of titleLabels below, so a new kind needs a title there under the same
 * string.
 */
export const BarrelRejectionType = {
  /** The screen has no use for the barrel as it is. */
  ContextMismatch: 'contextMismatch',
  /** Somebody else works with it. */
  Locked: 'locked',
} as const
export type BarrelRejectionType = (typeof BarrelRejectionType)[keyof typeof BarrelRejectionType]

type BarrelRejectedDialogData = {
  /**
   * May be absent, in which case the marked row is left out, while BarrelInfo is still rendered
   * and receives undefined.
   */
  barrel?: Barrel
  rejectionType: BarrelRejectionType
  /** What is wrong with the barrel, and what to do. */
  reason?: string
}

export const useBarrelRejectedController = () => useModalController<BarrelRejectedDialogData, undefined>()
type BarrelRejectedController = ReturnType<typeof useBarrelRejectedController>

/** A barrel was read that may not join the list. */
export function BarrelRejectedDialog({ controller }: { controller: BarrelRejectedController }) {
  // Stands before the early return, since React wants hooks called in the same order at every
  // drawing.
  const copy = useBarrelRejectedDialogCopy()
  const { ref, isOpen, data, resolve } = controller
  if (!data) return null

  // The result type is undefined, so the caller learns that the sheet was left, but not by which
  // way.
  const close = () => resolve()
  return (
    <BottomSheet bottomSheetRef={ref} isOpen={isOpen} onBack={close}>
      <SheetHeader title={copy.titleLabels[data.rejectionType]} onBack={close} />
      <View style={styles.content}>
        <WarningIcon />
        {data.reason && (
          <Text variant="bodyLarge" style={styles.reason}>
            {capitalizeFirstLetter(data.reason)}
          </Text>
        )}
        {data.barrel && <MarkedBarrelItem barrel={data.barrel} style={styles.barrel} />}
      </View>
      <BarrelInfo barrel={data.barrel} />
    </BottomSheet>
  )
}

const useBarrelRejectedDialogCopy = () => ({
  titleLabels: {
    contextMismatch: t('general.barrelRejectedDialog.contextMismatchTitle'),
    locked: t('general.barrelRejectedDialog.lockedTitle'),
  },
})

const styles = StyleSheet.create({
  content: { alignItems: 'center', gap: styleTokens.spacing.md, paddingVertical: styleTokens.spacing.md },
  reason: { textAlign: 'center' },
  barrel: { alignSelf: 'stretch' },
})
