/*
 * Draws one quality as a coloured card with a label and, for a judged quality, a face. The type
 * picks a set of label, face and colours, and the selection decides whether those colours or the
 * neutral ones apply. It keeps no state: the parent says what is selected and hears of each press.
 */
import type { StyleProp, ViewStyle } from 'react-native'
import { t } from '@/app/core/texts'
import { colors as palettes, useAppTheme } from '@/app/core/theme'
import { ColoredCard } from '@/app/kit/cards'
import { HappyFace, SadFace, SmileFace } from '@/app/kit/icons'
import type { BarrelHarvestQualityControlStatus } from '@/domain/collection'

type QualityButtonProps = {
  /** Without one: no quality control. */
  type?: BarrelHarvestQualityControlStatus
  /**
   * Belongs to the parent, which has to keep one card of the group selected at a time.
   */
  isSelected: boolean
  onPress: () => void
  style?: StyleProp<ViewStyle>
}

/** What a look at the beans can end with. */
export function QualityButton({ type, isSelected, onPress, style }: QualityButtonProps) {
  const { colors } = useAppTheme()
  // Looked up by the status itself, with `none` standing in for a missing type. A status without
  // an entry here would give undefined, and taking it apart would throw while rendering.
  const { label, Face, faceColor, fill, labelColor } = {
    none: {
      label: t('common.quality.none'),
      Face: undefined,
      faceColor: undefined,
      fill: colors.primaryContainer,
      labelColor: colors.onPrimaryContainer,
    },
    good: {
      label: t('common.quality.good'),
      Face: HappyFace,
      faceColor: palettes.green[30],
      fill: colors.successContainer,
      labelColor: colors.onSuccessContainer,
    },
    fair: {
      label: t('common.quality.fair'),
      Face: SmileFace,
      faceColor: palettes.green[30],
      fill: colors.warningContainer,
      labelColor: colors.onWarningContainer,
    },
    rejected: {
      label: t('common.quality.bad'),
      Face: SadFace,
      faceColor: colors.onErrorContainer,
      fill: colors.errorContainer,
      labelColor: colors.onErrorContainer,
    },
  }[type ?? 'none']
  // The fill is handed over as the selected colour only, and label and face switch along with it,
  // so they stay matched to their background.
  return (
    <ColoredCard
      label={label}
      isSelected={isSelected}
      selectedColor={fill}
      onPress={onPress}
      style={style}
      labelStyle={{ lineHeight: 28, color: isSelected ? labelColor : colors.primary }}
    >
      {Face && <Face color={isSelected ? faceColor : palettes.facilityPrimary[30]} />}
    </ColoredCard>
  )
}
