/*
 * Shows the marked barrels and, once there is at least one, the form for their separate quality
 * status. It keeps no state: the choice comes from the parent and changes go back to it as partial
 * updates.
 */
import { ScanList, WhichWeight } from '@/app/components/barrels'
import type { AsyncBarrelCollection, Barrel } from '@/domain/collection'
import { QualityButtonsList } from './QualityButtonsList'
import { QualityReason } from './QualityReason'
import { needsReason, type QualityChoice } from './qualityDecision'

type ManualMarkingListProps = {
  barrels: AsyncBarrelCollection
  scannedBarrel?: Barrel
  choice: QualityChoice
  onChange: (changed: Partial<QualityChoice>) => void
  scrollParentToBottom: () => void
}

/** The barrels that differ from the others, and how. */
export function ManualMarkingList({
  barrels,
  scannedBarrel,
  choice,
  onChange,
  scrollParentToBottom,
}: ManualMarkingListProps) {
  // The list does not scroll by itself, since the parent scrolls the whole form.
  return (
    <>
      <ScanList barrels={barrels} scannedBarrel={scannedBarrel} withWeight={WhichWeight.Wet} scrollable={false} />
      {barrels.length > 0 && (
        <QualityButtonsList
          selectedStatus={choice.status}
          onPress={status => {
            // A status other than good makes the reason fields appear below the buttons, so a
            // press also asks the parent to scroll down to them.
            onChange({ status })
            scrollParentToBottom()
          }}
        />
      )}
      {needsReason(choice) && (
        <QualityReason choice={choice} onChange={onChange} onTextInputFocus={scrollParentToBottom} />
      )}
    </>
  )
}
