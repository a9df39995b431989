/*
 * Offers a button that presses the back button of the handset.
 */
import { CustomButton } from '@/app/kit/buttons'
import { Part, type PartProps } from './Part'

export function BackPart({ handset: { back } }: PartProps) {
  return (
    <Part title="Back button">
      <CustomButton label="Back" variant="secondary" onPress={back.press} />
    </Part>
  )
}
