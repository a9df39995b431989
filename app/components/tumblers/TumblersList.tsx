/*
 * Lists tumblers either for choosing one for a new batch or for browsing. Each row is judged from
 * the tumbler's status and the set of those used today, and that decides its text, its dimming and
 * whether it can be tapped. The list keeps no state: selection, batch labels and flash come from
 * the caller, and taps go back through `onSelect`.
 */
import type { StyleProp, ViewStyle } from 'react-native'
import { t } from '@/app/core/texts'
import {
  TUMBLER_STATUS_AVAILABLE,
  TUMBLER_STATUS_BUSY,
  type Tumbler,
  type TumblerId,
  type TumblerStatus,
} from '@/domain/processing'
import type { BatchLabels } from '../batches'
import { EquipmentList, EquipmentRow, type RowFlash } from '../equipment'

export const TumblersListMode = {
  /** One for a new batch is chosen. */
  Select: 'select',
  /** Each one can be looked at. */
  Browse: 'browse',
} as const
export type TumblersListMode = (typeof TumblersListMode)[keyof typeof TumblersListMode]

/**
 * Names the row by `tumblerId`; it is handed to the general list as `id`.
 */
export type TumblerFlash = RowFlash & { tumblerId: TumblerId }

type TumblersListProps = {
  tumblers: readonly Tumbler[]
  mode?: TumblersListMode
  selectedTumblerId?: TumblerId
  /** Those in which a batch was begun today. */
  usedTumblerIds?: ReadonlySet<TumblerId>
  /**
   * Where a batch has a label here, the row shows it in place of the status.
   */
  batchLabels?: BatchLabels
  flash?: TumblerFlash
  /**
   * In `Select` mode this also gets tumblers used today, so the caller has to turn those down. In
   * `Browse` mode it gets whichever is tapped.
   */
  onSelect: (tumbler: Tumbler) => void
  style?: StyleProp<ViewStyle>
}

/** The tumblers of the facility, and which of them can take a new batch. */
export function TumblersList({
  tumblers,
  mode = TumblersListMode.Select,
  selectedTumblerId,
  usedTumblerIds,
  batchLabels,
  flash,
  onSelect,
  style,
}: TumblersListProps) {
  const copy = useTumblersListCopy()
  const isSelecting = mode === TumblersListMode.Select

  const renderTumbler = (tumbler: Tumbler, rowFlash: RowFlash | undefined) => {
    const { id, labelNumber, volumeInLitres, status, batchId } = tumbler
    const isInUse = status !== TUMBLER_STATUS_AVAILABLE
    // Without a set the lookup gives undefined, and comparing with `true` makes that false:
    // nothing counts as used today.
    const isUsedToday = !isInUse && usedTumblerIds?.has(id) === true
    // An available tumbler that was used today is therefore not free: in `Select` mode it is
    // dimmed but can still be tapped.
    const isFree = !isInUse && !isUsedToday
    const statusLabel = isUsedToday ? copy.usedTodayLabel : copy.tumblerStatusLabel(status)
    return (
      <EquipmentRow
        labelNumber={labelNumber}
        detail={copy.volumeLabel(volumeInLitres)}
        statusLabel={(batchId && batchLabels?.get(batchId)) || statusLabel}
        isFree={isFree}
        isSelected={id === selectedTumblerId}
        isDimmed={isSelecting && !isFree}
        flash={rowFlash}
        role={isSelecting ? 'radio' : 'button'}
        // Whoever taps one that was used today is told so.
        onPress={isSelecting && isInUse ? undefined : () => onSelect(tumbler)}
      />
    )
  }

  return (
    <EquipmentList
      equipment={tumblers}
      flash={flash && { ...flash, id: flash.tumblerId }}
      renderRow={renderTumbler}
      style={style}
    />
  )
}

export const useTumblersListCopy = () => ({
  usedTodayLabel: t('general.tumblersList.usedToday'),
  volumeLabel: (count: number) => t('common.liters', { count }),
  tumblerStatusLabel(status: TumblerStatus) {
    if (status === TUMBLER_STATUS_AVAILABLE) return t('general.tumblersList.available')
    // Whatever is neither available nor busy reads as unavailable, including a status added later.
    return t(status === TUMBLER_STATUS_BUSY ? 'general.tumblersList.busy' : 'general.tumblersList.unavailable')
  },
})
