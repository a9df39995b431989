/*
 * Puts the cancel action behind a dots button, so the caller's handler runs after a second,
 * deliberate press.
 */
import { View } from 'react-native'
import { t } from '@/app/core/texts'
import { RoundIconButton } from '@/app/kit/buttons/RoundIconButton'
import { DropdownMenu, useDropdownMenu } from '@/app/kit/controls'

/** A shipment is cancelled seldom, and never by a stray touch. */
export function ShipmentProgressMenu({ onCancelShipment }: { onCancelShipment: () => void }) {
  const { anchorRef, open, close, ...menu } = useDropdownMenu()
  const cancel = {
    label: t('hub.shipmentProgress.menu.cancelShipment'),
    isDestructive: true,
    onPress: onCancelShipment,
  }
  // Android may flatten a plain View out of the native tree. Setting collapsable to false keeps it
  // there for the ref that anchors the menu.
  return (
    <View ref={anchorRef} collapsable={false}>
      <RoundIconButton glyph="dots-vertical" label="More" onPress={open} />
      <DropdownMenu {...menu} items={[cancel]} onDismiss={close} />
    </View>
  )
}
