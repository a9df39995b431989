import { colors as palettes, useAppTheme } from '@/app/core/theme'
import { StarIcon, WarningIcon } from '@/app/kit/icons'
import { FARM_HARVEST_GRADE_DOMESTIC, type FarmHarvestGrade } from '@/domain/kernel'

/** A star, or a warning for cocoa that must not be exported. */
export function GradeMark({ grade, size }: { grade: FarmHarvestGrade; size: number }) {
  const { colors } = useAppTheme()
  const isDomestic = grade === FARM_HARVEST_GRADE_DOMESTIC
  const Icon = isDomestic ? WarningIcon : StarIcon
  return <Icon width={size} height={size} color={isDomestic ? colors.onWarningContainer : palettes.green[30]} />
}
