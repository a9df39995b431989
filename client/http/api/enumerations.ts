/*
 * Builds records of the values that the server's interface accepts or gives, each value standing
 * under itself as key. The types at the end are derived from the keys, so a value added to a list
 * widens its type too.
 */
import { RealUserRoles } from '@/domain/kernel'

/** A record that gives each value under its own name. */
const enumOf = <const Value extends string>(values: readonly Value[]) =>
  Object.fromEntries(values.map(value => [value, value])) as { readonly [V in Value]: V }

export const UserSignInResponseDtoUserRolesItem = enumOf(RealUserRoles)
export const UserProfileDtoRolesItem = enumOf(RealUserRoles)
export const CreateFacilityRequestDtoCurrency = enumOf(['XAF'])
export const FacilitySequenceValueResponseDtoSequenceType = enumOf([
  'barrel-label-number',
  'tumbler-label-number',
  'drying-table-label-number',
])
export const FacilityBatchSequenceValueResponseDtoSequenceType = enumOf(['domestic-jute-bag-label-number'])
export const LockRequestDtoType = enumOf(['barrel', 'tumbler', 'drying-table'])
/**
 * The same object as for acquiring, so both accept the same types.
 */
export const LockReleaseRequestDtoType = LockRequestDtoType
export const RunEntityCommandRequestDtoKind = enumOf(['created', 'changed', 'archived', 'deleted'])

export type FacilitySequenceType = keyof typeof FacilitySequenceValueResponseDtoSequenceType
export type FacilityBatchSequenceType = keyof typeof FacilityBatchSequenceValueResponseDtoSequenceType
export type LockType = keyof typeof LockRequestDtoType
