/*
 * Puts a row of toggles with counts above the list of the chosen view. The choice itself is held
 * by the caller: a press goes out through onSelect and comes back as `view`. The same sets feed
 * the counts and the list.
 */
import { StyleSheet } from 'react-native'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { ToggleButtons } from '@/app/kit/buttons'
import type { BarrelContentsStatus } from '@/domain/collection'
import { BarrelsSourceList } from './BarrelsSourceList'
import type { BarrelSourceSets, BarrelsSourceContext } from './vocabulary'

type BarrelsSourceViewsProps<View> = {
  views: readonly View[]
  view: View
  onSelect: (view: View) => void
  sets: BarrelSourceSets
  sourceContext: BarrelsSourceContext
}

/** Barrels by what is in them: one view at a time, and how many there are in the others. */
export function BarrelsSourceViews<View extends BarrelContentsStatus>({
  views,
  view,
  onSelect,
  ...list
}: BarrelsSourceViewsProps<View>) {
  // A view without a set still gets its button, with a count of 0.
  const buttons = views.map(value => ({
    label: t(`general.barrelsInCar.toggleButtons.${value}`),
    value,
    count: list.sets.get(value)?.barrelsCount ?? 0,
  }))
  return (
    <>
      <ToggleButtons buttons={buttons} selectedValue={view} onSelect={onSelect} style={styles.toggles} />
      <BarrelsSourceList viewType={view} {...list} />
    </>
  )
}

const styles = StyleSheet.create({ toggles: { marginHorizontal: styleTokens.spacing.md } })
