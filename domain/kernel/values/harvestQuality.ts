/**
 * Lists the codes allowed for the grade, colour and smell of a harvest, as single constants, as
 * lists for checks at run time, and as types.
 */
export const FARM_HARVEST_GRADE_PREMIUM = 'premium'
export const FARM_HARVEST_GRADE_DOMESTIC = 'domestic'
/**
 * `as const` keeps the exact texts, so the type below is the union of the list's members. A new
 * code must join the list to be part of the type.
 */
export const FarmHarvestGrades = [FARM_HARVEST_GRADE_PREMIUM, FARM_HARVEST_GRADE_DOMESTIC] as const
export type FarmHarvestGrade = (typeof FarmHarvestGrades)[number]

export const HARVEST_COLOR_DARK_BROWN = 'dark-brown'
export const HARVEST_COLOR_LIGHT_BROWN = 'light-brown'
export const HARVEST_COLOR_DARK_BROWN_GRAY_GT1PCT = 'dark-brown-gray_gt1pct'
export const HARVEST_COLOR_GRAY_WHITE = 'gray-white'
export const HarvestColors = [
  HARVEST_COLOR_DARK_BROWN,
  HARVEST_COLOR_LIGHT_BROWN,
  HARVEST_COLOR_DARK_BROWN_GRAY_GT1PCT,
  HARVEST_COLOR_GRAY_WHITE,
] as const
export type HarvestColor = (typeof HarvestColors)[number]

export const HARVEST_SMELL_ACID = 'acid'
export const HARVEST_SMELL_MOULD = 'mould'
export const HarvestSmells = [HARVEST_SMELL_ACID, HARVEST_SMELL_MOULD] as const
export type HarvestSmell = (typeof HarvestSmells)[number]
