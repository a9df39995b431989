import { Screen } from '@/app/frame/screen'
import { ToggleButtons } from '@/app/kit/buttons'
import { BarrelsSourceContext, BarrelsSourceList } from '@/app/scanning/sources'
import { useBarrelsInCarScreen } from './useBarrelsInCarScreen'

/** What a driver carries. */
export function BarrelsInCarScreen() {
  const { copy, guard, load, sets, view, setView, toggles } = useBarrelsInCarScreen()
  return (
    <Screen guard={guard} title={copy.title} load={load}>
      <ToggleButtons buttons={toggles} selectedValue={view} onSelect={setView} />
      <BarrelsSourceList sets={sets} viewType={view} sourceContext={BarrelsSourceContext.BarrelsInCar} />
    </Screen>
  )
}
