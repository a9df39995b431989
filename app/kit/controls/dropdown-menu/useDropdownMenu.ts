import { useRef, useState } from 'react'
import { Dimensions, type View } from 'react-native'

export type MenuAnchor = { top: number; right: number }

/** Opens a menu under the button that holds `anchorRef`: their right edges line up. */
export const useDropdownMenu = () => {
  const anchorRef = useRef<View>(null)
  const [anchor, setAnchor] = useState<MenuAnchor>()
  const [isOpen, setIsOpen] = useState(false)

  const open = () =>
    anchorRef.current?.measureInWindow((x, y, width, height) => {
      setAnchor({ top: y + height, right: Dimensions.get('window').width - (x + width) })
      setIsOpen(true)
    })
  const close = () => setIsOpen(false)

  return { anchorRef, anchor, isOpen, open, close }
}
