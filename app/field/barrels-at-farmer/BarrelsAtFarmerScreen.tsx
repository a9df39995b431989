/*
 * Passes what the hook returns to the screen frame and the source views, and keeps no state or
 * logic of its own.
 */
import { Screen } from '@/app/frame/screen'
import { BarrelsSourceViews } from '@/app/scanning/sources'
import { useBarrelsAtFarmerScreen } from './useBarrelsAtFarmerScreen'

/** What stands at one farmer. */
export function BarrelsAtFarmerScreen() {
  const { copy, guard, load, views } = useBarrelsAtFarmerScreen()
  return (
    <Screen guard={guard} title={copy.title} load={load}>
      <BarrelsSourceViews {...views} />
    </Screen>
  )
}
