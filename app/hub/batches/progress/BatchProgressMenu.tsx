/*
 * Puts the less common actions on a batch behind one menu, and leaves out the entries that the two
 * flags don't allow.
 */
import { MoreMenu } from '@/app/kit/controls'
import { useBatchProgressScreenCopy } from './useBatchProgressScreenCopy'

type BatchProgressMenuProps = {
  canMarkDomestic: boolean
  canShrinkSection: boolean
  onViewDetails: () => void
  onShrinkSection: () => void
  onShowQrCode: () => void
  onMarkDomestic: () => void
}

/** What is rarely done with a batch. */
export function BatchProgressMenu({ canMarkDomestic, canShrinkSection, ...actions }: BatchProgressMenuProps) {
  const copy = useBatchProgressScreenCopy()
  // This entry and the next are spread into the items under their flags: two items remain when
  // both are false, and with both true there are four, the destructive one last.
  const shrink = { label: copy.shrinkSectionLabel, onPress: actions.onShrinkSection }
  const markDomestic = { label: copy.markDomesticLabel, onPress: actions.onMarkDomestic, isDestructive: true }
  return (
    <MoreMenu
      items={[
        { label: copy.viewDetailsLabel, onPress: actions.onViewDetails },
        ...(canShrinkSection ? [shrink] : []),
        { label: copy.batchQrCodeLabel, onPress: actions.onShowQrCode },
        ...(canMarkDomestic ? [markDomestic] : []),
      ]}
    />
  )
}
