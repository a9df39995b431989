/*
 * Builds, checks and reads the labels of the jute bag storage types. Each type has a short code
 * and a label kind made by labelOf: cocoon and pallet numbers have a fixed width, while a grid
 * cell uses its place as its number. A typed number such as "CCN-000042" is written from the code
 * table and read back by finding the type for the code, whose kind then brings the number into its
 * stored form. The full printed label also needs the codename of the facility, so it depends on a
 * lookup through the entity manager.
 */
import {
  type EntityId,
  entityManager,
  err,
  InvalidArgument,
  type LabelKind,
  labelOf,
  ok,
  type Result,
  toNumericString,
} from '@/domain/kernel'
import {
  JUTE_BAGS_STORAGE_TYPE_COCOON,
  JUTE_BAGS_STORAGE_TYPE_GRID_CELL,
  JUTE_BAGS_STORAGE_TYPE_PALLET,
  type JuteBagsStorageType,
  JuteBagsStorageTypes,
} from './vocabulary'

export const COCOON_LABEL_TYPE = 'CCN'
export const COCOON_LABEL_NUMBER_LENGTH = 6
export const CocoonLabel = labelOf(COCOON_LABEL_TYPE, COCOON_LABEL_NUMBER_LENGTH)

export const PALLET_LABEL_TYPE = 'PAL'
export const PALLET_LABEL_NUMBER_LENGTH = 2
export const PalletLabel = labelOf(PALLET_LABEL_TYPE, PALLET_LABEL_NUMBER_LENGTH)

/** One capital letter and one digit: the place on the grid. */
export const isGridCell = (text: string): boolean => /^[A-Z][0-9]$/.test(text)
/**
 * Serves both directions of the label kind, since the stored text and the raw text are the same.
 * "b3" is refused, not turned into "B3".
 */
const gridCell = (text: string): Result<string> =>
  isGridCell(text) ? ok(text) : err(new InvalidArgument(`Invalid grid cell label: ${text}`))

export const GRID_CELL_LABEL_TYPE = 'CEL'
export const GridCellLabel = labelOf(GRID_CELL_LABEL_TYPE, {
  fromRaw: gridCell,
  toRaw: gridCell,
  validate: isGridCell,
})

/**
 * The Record type makes the compiler demand a code for a newly added storage type. The parser
 * searches these values too, so two types must not share one.
 */
export const JuteBagStorageTypeCodenames: Readonly<Record<JuteBagsStorageType, string>> = {
  cocoon: COCOON_LABEL_TYPE,
  pallet: PALLET_LABEL_TYPE,
  'grid-cell': GRID_CELL_LABEL_TYPE,
}

/** What a label kind is, whatever its numbers are made from. */
type StorageLabelKind = Pick<LabelKind<string>, 'type' | 'numberFromRaw' | 'isValidNumber' | 'validateNumber' | 'build'>

/** Nothing for a text that is no storage type. */
export function JuteBagStorageLabel(storageType: JuteBagsStorageType): StorageLabelKind
/**
 * A plain string resolves to this overload, so its caller has to deal with undefined; a known
 * storage type gets a kind for certain.
 */
export function JuteBagStorageLabel(storageType: string): StorageLabelKind | undefined
export function JuteBagStorageLabel(storageType: string): StorageLabelKind | undefined {
  // Comparing with the cases, not looking up a key in an object, keeps an inherited name such as
  // "constructor" from finding anything.
  switch (storageType) {
    case JUTE_BAGS_STORAGE_TYPE_COCOON:
      return CocoonLabel
    case JUTE_BAGS_STORAGE_TYPE_PALLET:
      return PalletLabel
    case JUTE_BAGS_STORAGE_TYPE_GRID_CELL:
      return GridCellLabel
  }
}

export const facilityCocoonLabelBuilder = (facilityId: EntityId) =>
  entityManager().getLabelBuilder(CocoonLabel, facilityId)
export const facilityPalletLabelBuilder = (facilityId: EntityId) =>
  entityManager().getLabelBuilder(PalletLabel, facilityId)
export const facilityGridCellLabelBuilder = (facilityId: EntityId) =>
  entityManager().getLabelBuilder(GridCellLabel, facilityId)

interface LabelledStorage {
  storageType: JuteBagsStorageType
  labelNumber: string
}

/** The label as it is printed: "ABC-CCN-000042". */
export function juteBagStorageLabel(storage: LabelledStorage & { facilityId: EntityId }): Result<string | undefined> {
  // A failed facility lookup is passed on as the error, and no label is built.
  return entityManager()
    .getFacility(storage.facilityId)
    .map(({ codename }) => JuteBagStorageLabel(storage.storageType)?.build(codename, storage.labelNumber))
}

/** Names a storage within its facility: "CCN-000042". */
export const buildTypedJuteBagStorageLabelNumber = ({ storageType, labelNumber }: LabelledStorage): string =>
  `${JuteBagStorageTypeCodenames[storageType]}-${labelNumber}`

/** Also reads a number that somebody typed without its leading zeros. */
export function parseTypedJuteBagStorageLabelNumber(text: string): Result<LabelledStorage> {
  // The defaults cover a missing part: "CCN" gives an empty number, which is refused further on.
  const [codename = '', number = ''] = text.split('-')
  const storageType = JuteBagsStorageTypes.find(type => JuteBagStorageTypeCodenames[type] === codename)
  if (!storageType) return err(new InvalidArgument(`Unknown storage label type: ${codename}`))

  // "PAL-007" becomes "7" and then "07", while "PAL-123" stays too long and is refused. A cell
  // such as "B3" is not numeric and must skip this step.
  const raw = storageType === JUTE_BAGS_STORAGE_TYPE_GRID_CELL ? ok(number) : withoutLeadingZeros(number)
  return raw.andThen(JuteBagStorageLabel(storageType).numberFromRaw).map(labelNumber => ({ storageType, labelNumber }))
}

/**
 * Anything but digits has to fail in toNumericString first, because Number would turn an empty
 * text into 0.
 */
const withoutLeadingZeros = (number: string): Result<string> =>
  toNumericString(number).map(digits => String(Number(digits)))
