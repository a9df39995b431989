/*
 * Shows and switches the network of the handset.
 */
import { useSyncExternalStore } from 'react'
import { CustomSwitch } from '@/app/kit/controls'
import { Part, type PartProps } from './Part'

export function NetworkPart({ handset: { network } }: PartProps) {
  // The switch keeps no state of its own, so it also follows changes made elsewhere. Both
  // functions are passed without their object and must work that way.
  const isOn = useSyncExternalStore(network.subscribe, network.current)
  return (
    <Part title="Network">
      <CustomSwitch
        label={isOn ? 'Connected' : 'No network'}
        isSelected={isOn}
        onPress={isOn ? network.turnOff : network.turnOn}
      />
    </Part>
  )
}
