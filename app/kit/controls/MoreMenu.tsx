import type { ComponentProps } from 'react'
import { View } from 'react-native'
import { RoundIconButton } from '../buttons/RoundIconButton'
import { DropdownMenu, useDropdownMenu } from './DropdownMenu'

/** A button in the corner of a screen, and what else the screen leads to. */
export function MoreMenu({ items }: Pick<ComponentProps<typeof DropdownMenu>, 'items'>) {
  const menu = useDropdownMenu()
  return (
    <>
      <View ref={menu.anchorRef} collapsable={false}>
        <RoundIconButton glyph="dots-vertical" label="More" onPress={menu.open} />
      </View>
      <DropdownMenu isOpen={menu.isOpen} anchor={menu.anchor} items={items} onDismiss={menu.close} />
    </>
  )
}
