/*
 * Shows a grade in one of two row designs; mark, label and text are the same in both.
 */
import type { FarmHarvestGrade } from '@/domain/kernel'
import { BatchInfoRow } from './BatchInfoRow'
import { GradeMark } from './GradeMark'
import { TotalRow } from './TotalRow'
import { useBatchLabels } from './useBatchLabels'

type BatchGradeRowProps = {
  grade: FarmHarvestGrade
  /** Looks like the rows it stands among. */
  variant?: 'info' | 'total'
}

export function BatchGradeRow({ grade, variant = 'info' }: BatchGradeRowProps) {
  const { gradeLabel, gradeValue } = useBatchLabels()
  const mark = <GradeMark grade={grade} size={20} />
  if (variant === 'total') return <TotalRow label={gradeLabel} value={gradeValue(grade)} mark={mark} />
  // `icon` takes an element as well as a glyph name, so the mark goes in as it is.
  return <BatchInfoRow icon={mark} label={gradeLabel} value={gradeValue(grade)} />
}
