import { type DryingTableSectionSizeType, dryingTableSectionSize } from '@/domain/processing'

/** Lengths in density-independent units. */
export const TRACK_INSET = 8
export const TRACK_HEIGHT = 16
export const STOP_SIZE = 4
export const HANDLE_WIDTH = 4
export const HANDLE_HEIGHT = 44
export const HANDLE_GAP = 4
export const ACTIVE_HANDLE_GAP = 2
export const INDICATOR_WIDTH = 48
export const INDICATOR_HEIGHT = 44

const usableLength = (railWidth: number) => Math.max(0, railWidth - 2 * TRACK_INSET)

/** Where a part of the table ends on the rail. */
export const placeOf = (size: number, railWidth: number): number => TRACK_INSET + size * usableLength(railWidth)

const sizeAt = (x: number, railWidth: number): number => (x - TRACK_INSET) / (usableLength(railWidth) || 1)

type SliderState = { railWidth: number; value: DryingTableSectionSizeType; busySize: number }

/** Where the parts of the slider stand. `roundToPixel` keeps thin lines sharp. */
export const layOutSlider = ({ railWidth, value, busySize }: SliderState, roundToPixel: (x: number) => number) => {
  const middle = placeOf(dryingTableSectionSize(value), railWidth)
  const handleLeft = roundToPixel(middle - HANDLE_WIDTH / 2)
  const restLeft = handleLeft + HANDLE_WIDTH + HANDLE_GAP
  const busyLeft = Math.max(restLeft, roundToPixel(placeOf(1 - busySize, railWidth)))
  return {
    handleLeft,
    activeWidth: Math.max(0, handleLeft - ACTIVE_HANDLE_GAP),
    restLeft,
    /** Nothing when the other batches leave no mark. */
    busyLeft: busySize > 0 && busyLeft < railWidth ? busyLeft : undefined,
    indicatorLeft: Math.max(0, Math.min(middle - INDICATOR_WIDTH / 2, railWidth - INDICATOR_WIDTH)),
  }
}

/** The allowed size that a touch means. Of two that are equally near it is the first. */
export const sizeTypeAt = (x: number, railWidth: number, sizeTypes: readonly DryingTableSectionSizeType[]) => {
  const distanceTo = (type: DryingTableSectionSizeType) => Math.abs(dryingTableSectionSize(type) - sizeAt(x, railWidth))
  return [...sizeTypes].sort((a, b) => distanceTo(a) - distanceTo(b))[0]
}

/** So many allowed sizes further up, or down when `by` is negative, but at most the last one there. */
export const steppedSizeType = (
  value: DryingTableSectionSizeType,
  by: number,
  sizeTypes: readonly DryingTableSectionSizeType[],
) => {
  const distanceTo = (type: DryingTableSectionSizeType) =>
    (dryingTableSectionSize(type) - dryingTableSectionSize(value)) * Math.sign(by)
  const ahead = sizeTypes.filter(type => distanceTo(type) > 0).sort((a, b) => distanceTo(a) - distanceTo(b))
  return ahead[Math.min(Math.abs(by), ahead.length) - 1]
}
