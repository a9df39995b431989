import { areFloatsEqual } from '@/domain/kernel'

// The batches on a drying table share it in fractions. All sums are plain doubles: the server repeats them and must come
// to the same answer, down to the last bit.

export const DRYING_TABLE_SECTION_SIZE_TYPE_FULL = 'Full'
export const DRYING_TABLE_SECTION_SIZE_TYPE_7_8 = '7/8'
export const DRYING_TABLE_SECTION_SIZE_TYPE_5_6 = '5/6'
export const DRYING_TABLE_SECTION_SIZE_TYPE_3_4 = '3/4'
export const DRYING_TABLE_SECTION_SIZE_TYPE_2_3 = '2/3'
export const DRYING_TABLE_SECTION_SIZE_TYPE_5_8 = '5/8'
export const DRYING_TABLE_SECTION_SIZE_TYPE_1_2 = '1/2'
export const DRYING_TABLE_SECTION_SIZE_TYPE_3_8 = '3/8'
export const DRYING_TABLE_SECTION_SIZE_TYPE_1_3 = '1/3'
export const DRYING_TABLE_SECTION_SIZE_TYPE_1_4 = '1/4'
export const DRYING_TABLE_SECTION_SIZE_TYPE_1_6 = '1/6'
export const DRYING_TABLE_SECTION_SIZE_TYPE_1_8 = '1/8'

/** The largest first. */
export const DryingTableSectionSizeTypes = [
  DRYING_TABLE_SECTION_SIZE_TYPE_FULL,
  DRYING_TABLE_SECTION_SIZE_TYPE_7_8,
  DRYING_TABLE_SECTION_SIZE_TYPE_5_6,
  DRYING_TABLE_SECTION_SIZE_TYPE_3_4,
  DRYING_TABLE_SECTION_SIZE_TYPE_2_3,
  DRYING_TABLE_SECTION_SIZE_TYPE_5_8,
  DRYING_TABLE_SECTION_SIZE_TYPE_1_2,
  DRYING_TABLE_SECTION_SIZE_TYPE_3_8,
  DRYING_TABLE_SECTION_SIZE_TYPE_1_3,
  DRYING_TABLE_SECTION_SIZE_TYPE_1_4,
  DRYING_TABLE_SECTION_SIZE_TYPE_1_6,
  DRYING_TABLE_SECTION_SIZE_TYPE_1_8,
] as const
export type DryingTableSectionSizeType = (typeof DryingTableSectionSizeTypes)[number]

export const DryingTableSectionSizes: Readonly<Record<DryingTableSectionSizeType, { name: string; size: number }>> = {
  Full: { name: 'Full', size: 1 },
  '7/8': { name: '7/8', size: 7 / 8 },
  '5/6': { name: '5/6', size: 5 / 6 },
  '3/4': { name: '3/4', size: 3 / 4 },
  '2/3': { name: '2/3', size: 2 / 3 },
  '5/8': { name: '5/8', size: 5 / 8 },
  '1/2': { name: '1/2', size: 1 / 2 },
  '3/8': { name: '3/8', size: 3 / 8 },
  '1/3': { name: '1/3', size: 1 / 3 },
  '1/4': { name: '1/4', size: 1 / 4 },
  '1/6': { name: '1/6', size: 1 / 6 },
  '1/8': { name: '1/8', size: 1 / 8 },
}

export const dryingTableSectionSize = (type: DryingTableSectionSizeType): number => DryingTableSectionSizes[type].size

/** The type's own text, also for one that a mistaken caller made up. */
export const dryingTableSectionSizeTypeName = (type: DryingTableSectionSizeType): string => type

const minSize = Math.min(...DryingTableSectionSizeTypes.map(dryingTableSectionSize))
export const getDryingTableMinSectionSize = (): number => minSize
export const dryingTableSectionMinSize = getDryingTableMinSectionSize

/** The size of two sections that become one. A sum that is no listed size takes the whole table. */
export function dryingTableSectionSizeAdd(
  one: DryingTableSectionSizeType,
  other: DryingTableSectionSizeType,
): DryingTableSectionSizeType {
  const sum = dryingTableSectionSize(one) + dryingTableSectionSize(other)
  const merged = DryingTableSectionSizeTypes.find(type => areFloatsEqual(dryingTableSectionSize(type), sum))
  return merged ?? DRYING_TABLE_SECTION_SIZE_TYPE_FULL
}
