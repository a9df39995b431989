import { type EntityId, entityManager, labelOf, type Result } from '@/domain/kernel'

export const BARREL_LABEL_TYPE = 'HAR'
export const BARREL_LABEL_NUMBER_LENGTH = 6
export const BarrelLabel = labelOf(BARREL_LABEL_TYPE, BARREL_LABEL_NUMBER_LENGTH)

/** The six digits that a typed or scanned number stands for. */
export const barrelLabelNumber = (raw: number | string) => BarrelLabel.numberFromRaw(raw)

export const facilityBarrelLabelBuilder = (facilityId: EntityId) =>
  entityManager().getLabelBuilder(BarrelLabel, facilityId)

/** The label as it is printed on the barrel. */
export function barrelLabel(barrel: { facilityId: EntityId; labelNumber?: string }): Result<string> {
  return facilityBarrelLabelBuilder(barrel.facilityId).map(label => label.build(barrel.labelNumber ?? ''))
}
