/*
 * Shows the signed notes as a list of checkboxes above a footer that totals the ticked barrels.
 * The hook owns the whole selection: each row only calls its own toggle, and the new state comes
 * back through notes, barrels and isAllSelected.
 */
import { Text } from 'react-native-paper'
import { TotalActionList, WhichVolume, WhichWeight } from '@/app/components/barrels'
import { Screen, ScreenScroll } from '@/app/frame/screen'
import { CheckBox } from '@/app/kit/buttons/CheckBox'
import { BarrelsSourceContext, BarrelsSourceItem } from '@/app/scanning/sources'
import { BARREL_CONTENTS_STATUS_FILLED } from '@/domain/collection'
import { useFacilityDeliverFilled } from './useFacilityDeliverFilled'

/** Where a driver hands over filled barrels, by the notes that farmers have signed for them. */
export function FacilityDeliverFilled() {
  // Here barrels holds those of the ticked notes alone, so the totals in the footer follow each
  // tick and the button is disabled while nothing is ticked. Both the rows and the checkbox for
  // all are driven by props and keep no selection themselves.
  const { copy, guard, load, notes, isAllSelected, toggleAll, barrels, confirm } = useFacilityDeliverFilled()
  return (
    <Screen
      guard={guard}
      load={load}
      title={copy.title}
      subtitle={copy.subtitle}
      footer={
        <TotalActionList
          barrels={barrels}
          withDetails
          withVolume={WhichVolume.Harvest}
          withWeight={WhichWeight.Dry}
          confirmCtaLabel={copy.confirmLabel}
          isCTADisabled={barrels.length === 0}
          onConfirm={confirm}
        />
      }
    >
      <ScreenScroll>
        <Text variant="titleMedium">{copy.hint}</Text>
        <CheckBox label={copy.selectAll} isChecked={isAllSelected} onChange={toggleAll} />
        {notes.map(({ source, isSelected, toggle }) => (
          <BarrelsSourceItem
            key={source.key}
            source={source}
            sourceContext={BarrelsSourceContext.BarrelsInCar}
            viewType={BARREL_CONTENTS_STATUS_FILLED}
            isSelected={isSelected}
            choice="checkbox"
            onPress={toggle}
          />
        ))}
      </ScreenScroll>
    </Screen>
  )
}
