import { ScreenScroll } from '@/app/frame/screen'
import type { BarrelContentsStatus } from '@/domain/collection'
import { BarrelsSourceItem } from './BarrelsSourceItem'
import type { BarrelSourceSets, BarrelsSourceContext } from './vocabulary'

type BarrelsSourceListProps = {
  sets: BarrelSourceSets
  /** The contents that are shown now. */
  viewType: BarrelContentsStatus
  sourceContext: BarrelsSourceContext
}

/** A screen's barrels with the same contents, one card for each source. */
export function BarrelsSourceList({ sets, ...view }: BarrelsSourceListProps) {
  return (
    <ScreenScroll>
      {sets.get(view.viewType)?.sources.map(source => (
        <BarrelsSourceItem key={source.key} source={source} {...view} />
      ))}
    </ScreenScroll>
  )
}
