import { Screen } from '@/app/frame/screen'
import { ToggleButtons } from '@/app/kit/buttons'
import { BarrelsSourceContext, BarrelsSourceList } from '@/app/scanning/sources'
import { useBarrelsAtFarmerScreen } from './useBarrelsAtFarmerScreen'

/** What stands at one farmer. */
export function BarrelsAtFarmerScreen() {
  const { copy, guard, load, sets, view, setView, toggles } = useBarrelsAtFarmerScreen()
  return (
    <Screen guard={guard} title={copy.title} load={load}>
      <ToggleButtons buttons={toggles} selectedValue={view} onSelect={setView} />
      <BarrelsSourceList sets={sets} viewType={view} sourceContext={BarrelsSourceContext.BarrelsAtFarmer} />
    </Screen>
  )
}
