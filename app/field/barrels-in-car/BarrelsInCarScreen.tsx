/*
 * Draws the frame and the source views from what the hook returns, and keeps no state of its own.
 */
import { Screen } from '@/app/frame/screen'
import { BarrelsSourceViews } from '@/app/scanning/sources'
import { useBarrelsInCarScreen } from './useBarrelsInCarScreen'

/** What a driver carries. */
export function BarrelsInCarScreen() {
  const { copy, guard, load, views } = useBarrelsInCarScreen()
  return (
    <Screen guard={guard} title={copy.title} load={load}>
      <BarrelsSourceViews {...views} />
    </Screen>
  )
}
