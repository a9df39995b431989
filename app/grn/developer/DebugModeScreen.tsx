/*
 * One switch for a flag in the store that makes synchronisations fail on purpose. `useSdkSync`
 * reads it as each one starts, unless its caller decides otherwise, and then doesn't ask the
 * client.
 */
import { Text } from 'react-native-paper'
import { useDispatch, useSelector } from 'react-redux'
import { selectForceSyncError, setForceSyncError } from '@/app/core/store'
import { CustomSwitch } from '@/app/kit/controls'
import { DeveloperScreen } from './DeveloperScreen'

export function DebugModeScreen() {
  const dispatch = useDispatch()
  const isForced = useSelector(selectForceSyncError)
  return (
    <DeveloperScreen>
      <Text variant="titleMedium">Debug Mode:</Text>
      <CustomSwitch
        label="Simulate sync error"
        isSelected={isForced}
        onPress={isOn => dispatch(setForceSyncError(isOn))}
      />
    </DeveloperScreen>
  )
}
