import { t } from '@/app/shell/core/texts'
import { colors } from '@/app/shell/core/theme'
import { FieldImage } from '../../pictures'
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
