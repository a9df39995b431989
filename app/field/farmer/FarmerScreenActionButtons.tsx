/*
 * Turns the actions offered for a farmer into buttons under an optional hint, and draws nothing
 * while answers are missing or no action is offered.
 */
import { Text } from 'react-native-paper'
import { ScreenActions } from '@/app/frame/screen'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import type { FarmerId } from '@/domain/registry'
import { useFarmerActions } from './useFarmerActions'

/** The ways on from a farmer: two in a row, a third one below. */
export function FarmerScreenActionButtons({ farmerId }: { farmerId: FarmerId }) {
  const { isReady, actions, hint } = useFarmerActions(farmerId)
  if (!isReady || actions.length === 0) return null
  // The label doubles as the React key, so two actions must not share one.
  const buttons = actions.map(action => <CustomButton key={action.label} {...action} />)
  return (
    <ScreenActions>
      {hint && <Text variant="titleMedium">{hint}</Text>}
      <ButtonRow>{buttons.slice(0, 2)}</ButtonRow>
      {buttons[2]}
    </ScreenActions>
  )
}
