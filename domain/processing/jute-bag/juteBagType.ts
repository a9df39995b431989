import { JuteBagLabel, JuteBagManualLabel } from './label'

/** A jute sack with a numbered cable tie. */
export const JUTE_BAG_TYPE_STANDARD = 'standard'
/** For domestic cocoa, labelled by hand. */
export const JUTE_BAG_TYPE_PLASTIC = 'plastic'
export const JuteBagTypes = [JUTE_BAG_TYPE_STANDARD, JUTE_BAG_TYPE_PLASTIC] as const
export type JuteBagType = (typeof JuteBagTypes)[number]
export const JUTE_BAG_TYPE_DEFAULT = JUTE_BAG_TYPE_STANDARD

export const JuteBagNonManualTypes = [JUTE_BAG_TYPE_STANDARD] as const
export const JuteBagManualTypes = [JUTE_BAG_TYPE_PLASTIC] as const

interface JuteBagTypeProps {
  typeName: string
  /** Nominal: no rule limits what goes into a bag. */
  capacityInGrams: number
  /** Whether somebody writes the label. */
  isManual: boolean
  label: { isValidNumber(labelNumber: string): boolean }
}

export const JuteBagTypesProps: Readonly<Record<JuteBagType, JuteBagTypeProps>> = {
  standard: { typeName: 'STD', capacityInGrams: 55_000, isManual: false, label: JuteBagLabel },
  plastic: { typeName: 'PLT', capacityInGrams: 120_000, isManual: true, label: JuteBagManualLabel },
}

export const juteBagTypeProps = (type: JuteBagType): JuteBagTypeProps => JuteBagTypesProps[type]
export const juteBagTypeName = (type: JuteBagType): string => juteBagTypeProps(type).typeName
export const juteBagIsManual = (type: JuteBagType): boolean => juteBagTypeProps(type).isManual
export const juteBagTypeCapacityInGrams = (type: JuteBagType): number => juteBagTypeProps(type).capacityInGrams
