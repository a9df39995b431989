/*
 * Shows a row of two cards, premium and domestic, of which at most one is drawn as selected. The
 * component keeps no choice of its own: the parent passes selectedGrade in, a press hands the
 * card's grade back through onPress, and the new choice shows once the parent renders again with
 * it. What the cards look like sits in one table, so the markup below is the same for both.
 */
import type { ComponentType } from 'react'
import { StyleSheet, View } from 'react-native'
import { t } from '@/app/core/texts'
import { colors as palettes, styleTokens, useAppTheme } from '@/app/core/theme'
import { ColoredCard } from '@/app/kit/cards'
import { StarIcon, WarningIcon } from '@/app/kit/icons'
import type { IconProps } from '@/app/kit/icons/Drawing'
import { FARM_HARVEST_GRADE_DOMESTIC, FARM_HARVEST_GRADE_PREMIUM, type FarmHarvestGrade } from '@/domain/kernel'

/**
 * fill is the background of a selected card, and color is its icon's tint while selected. An
 * unselected icon takes a shared neutral tint instead.
 */
type Look = { grade: FarmHarvestGrade; label: string; Icon: ComponentType<IconProps>; color: string; fill: string }
/**
 * selectedGrade stays undefined until something is chosen, and then neither card is selected.
 */
type GradeButtonsListProps = { selectedGrade?: FarmHarvestGrade; onPress: (grade: FarmHarvestGrade) => void }

/** What becomes of cocoa that somebody had doubts about. */
export function GradeButtonsList({ selectedGrade, onPress }: GradeButtonsListProps) {
  const { colors } = useAppTheme()
  // Built during render because the labels come from t and some colors from the current theme.
  const grades: Look[] = [
    {
      grade: FARM_HARVEST_GRADE_PREMIUM,
      label: t('hub.escalationResolve.premium'),
      Icon: StarIcon,
      color: palettes.green[30],
      fill: colors.successContainer,
    },
    {
      grade: FARM_HARVEST_GRADE_DOMESTIC,
      label: t('hub.escalationResolve.domestic'),
      Icon: WarningIcon,
      color: colors.onWarningContainer,
      fill: colors.warningContainer,
    },
  ]
  return (
    <View role="radiogroup" style={styles.row}>
      {grades.map(({ grade, label, Icon, color, fill }) => {
        // A press on the selected card reports the same grade again and does not clear it.
        const isSelected = grade === selectedGrade
        return (
          <ColoredCard
            key={grade}
            label={label}
            isSelected={isSelected}
            selectedColor={fill}
            onPress={() => onPress(grade)}
            style={styles.grade}
          >
            <Icon width={40} height={40} color={isSelected ? color : palettes.facilityPrimary[30]} />
          </ColoredCard>
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: styleTokens.spacing.sm },
  grade: { flex: 1 },
})
