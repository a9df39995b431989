/*
 * Offers the simulated tags to the handset through the shared tray, where a press taps one, and
 * adds a switch for NFC. Searching, tapping and switching go to the same nfc object.
 */
import { useSyncExternalStore } from 'react'
import { CustomSwitch } from '@/app/kit/controls'
import { TagKinds } from '@/app/platform/simulated/tagTray'
import { Part, type PartProps } from './Part'
import { Tray } from './Tray'

export function TagsPart({ handset }: PartProps) {
  const { nfc } = handset
  const isOn = useSyncExternalStore(nfc.subscribe, nfc.isOn)
  return (
    <Part title="Tags nearby">
      <Tray handset={handset} kinds={TagKinds} find={nfc.findTags} action="Tap" glyph="nfc-variant" holdOut={nfc.tap} />
      <CustomSwitch
        label={isOn ? 'NFC is on' : 'NFC is off'}
        isSelected={isOn}
        onPress={isOn ? nfc.turnOff : nfc.turnOn}
      />
    </Part>
  )
}
