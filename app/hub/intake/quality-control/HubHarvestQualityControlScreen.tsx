/*
 * Lays out the form in which a harvest gets its quality status. The state and the actions come
 * from useHubHarvestQualityControl, and HarvestDecisionScreen supplies the frame around the form.
 * The first set of buttons sets the status for all barrels. With marking switched on, a second
 * form below takes a different status for the marked ones.
 */
import { HarvestDecisionScreen, MarkingSwitch } from '../harvest-decision'
import { ConfirmationDialog } from './ConfirmationDialog'
import { ManualMarkingList } from './ManualMarkingList'
import { QualityButtonsList } from './QualityButtonsList'
import { QualityReason } from './QualityReason'
import { needsReason } from './qualityDecision'
import { useHubHarvestQualityControl } from './useHubHarvestQualityControl'

/** Where the hub judges the cocoa of a harvest that nobody judged at the farmer. */
export function HubHarvestQualityControlScreen() {
  // forAll and forMarked have the same shape but separate state, so a change in one form leaves
  // the other as it is.
  const { copy, switchLabel, decision, forAll, forMarked, ...control } = useHubHarvestQualityControl()
  const { barrels, scannedBarrel } = decision.scan
  // The confirm button stays disabled until both needed choices are complete. Pressing it opens
  // the dialog given as sheets, and only a yes there submits.
  return (
    <HarvestDecisionScreen
      {...copy}
      decision={decision}
      isConfirmDisabled={!control.isComplete}
      onConfirm={() => void control.finish()}
      sheets={<ConfirmationDialog controller={control.confirmation} />}
    >
      <QualityButtonsList selectedStatus={forAll.choice.status} onPress={status => forAll.change({ status })} />
      {needsReason(forAll.choice) && <QualityReason choice={forAll.choice} onChange={forAll.change} />}
      <MarkingSwitch decision={decision} label={switchLabel} />
      {decision.isMarking && barrels && (
        <ManualMarkingList
          barrels={barrels}
          scannedBarrel={scannedBarrel}
          choice={forMarked.choice}
          onChange={forMarked.change}
          scrollParentToBottom={decision.scroll.toEnd}
        />
      )}
    </HarvestDecisionScreen>
  )
}
