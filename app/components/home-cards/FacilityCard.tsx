/*
 * Sets up the shared place card for the facility, with its own picture, title and palette.
 * `disabled` is passed on as `isDimmed`, and `onPress` stays connected.
 */
import { t } from '@/app/core/texts'
import { colors } from '@/app/core/theme'
import { FacilityImage } from '@/app/kit/pictures'
import { WhereCard } from './WhereCard'

/** `disabled` only dims the card. */
export function FacilityCard({ onPress, disabled = false }: { onPress: () => void; disabled?: boolean }) {
  return (
    <WhereCard
      label={t('general.homeScreen.facilityCard')}
      image={FacilityImage}
      palette={colors.facilityPrimary}
      onPress={onPress}
      isDimmed={disabled}
    />
  )
}
