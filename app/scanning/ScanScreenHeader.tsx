/*
 * Draws the header of a scanning screen and puts one question before both ways back, the header's
 * own and the hardware button, as long as barrels are listed.
 */
import { useNavigation } from '@react-navigation/native'
import { useState } from 'react'
import { ScanBackDialog } from '@/app/components/barrels'
import { NavHeader } from '@/app/kit/headers/NavHeader'
import { useHardwareBackButton } from '@/app/kit/keyboard'

type ScanScreenHeaderProps = { title: string; subtitle?: string; isListEmpty: boolean }

/** The header of a scanning screen. Going back asks first while there is a list to lose. */
export function ScanScreenHeader({ title, subtitle, isListEmpty }: ScanScreenHeaderProps) {
  const navigation = useNavigation()
  const [isAsking, setIsAsking] = useState(false)
  const goBack = () => (isListEmpty ? navigation.goBack() : setIsAsking(true))
  // Must share `goBack` with the header, or the hardware button would drop a filled list without
  // asking.
  useHardwareBackButton({ onPress: goBack })

  const leave = () => {
    setIsAsking(false)
    navigation.goBack()
  }
  return (
    <>
      <NavHeader title={title} subtitle={subtitle} onBack={goBack} />
      <ScanBackDialog isVisible={isAsking} onCancel={() => setIsAsking(false)} onConfirm={leave} />
    </>
  )
}
