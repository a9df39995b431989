/*
 * Sets up the shared place card for the field, with its own picture, title and palette. A dimmed
 * card still calls `onPress`.
 */
import { t } from '@/app/core/texts'
import { colors } from '@/app/core/theme'
import { FieldImage } from '@/app/kit/pictures'
import { WhereCard } from './WhereCard'

/** `disabled` only dims the card. */
export function FieldCard({ onPress, disabled = false }: { onPress: () => void; disabled?: boolean }) {
  return (
    <WhereCard
      label={t('general.homeScreen.fieldCard')}
      image={FieldImage}
      palette={colors.fieldPrimary}
      onPress={onPress}
      isDimmed={disabled}
    />
  )
}
