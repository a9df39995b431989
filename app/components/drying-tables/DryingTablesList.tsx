import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'
import {
  DRYING_TABLE_STATUS_UNAVAILABLE,
  type DryingTable,
  type DryingTableId,
  type DryingTableSectionSizeType,
} from '@/domain/processing'
import type { BatchLabels } from '../batches'
import { EquipmentList, EquipmentRow, type RowFlash } from '../equipment'
import { DryingTableSectionSlider } from './section-slider/DryingTableSectionSlider'
import { isDryingTableSelectable } from './sectionRules'

export const DryingTablesListMode = {
  /** Those that a batch goes to are chosen, each with the size of its section. */
  Select: 'select',
  /** Each one can be looked at. */
  Browse: 'browse',
} as const
export type DryingTablesListMode = (typeof DryingTablesListMode)[keyof typeof DryingTablesListMode]

export type DryingTableFlash = RowFlash & { dryingTableId: DryingTableId }
/** The chosen tables, and the size of the section on each. */
export type DryingTableSelection = ReadonlyMap<DryingTableId, DryingTableSectionSizeType>

type DryingTablesListProps = {
  dryingTables: readonly DryingTable[]
  mode?: DryingTablesListMode
  selection?: DryingTableSelection
  batchLabels?: BatchLabels
  flash?: DryingTableFlash
  onSelect: (table: DryingTable) => void
  onSelectSection?: (table: DryingTable, sizeType: DryingTableSectionSizeType) => void
  style?: StyleProp<ViewStyle>
}

/** Drying tables: to choose some of them for a batch, or to see which batches lie on them. */
export function DryingTablesList(props: DryingTablesListProps) {
  const { dryingTables, mode = DryingTablesListMode.Select, selection, batchLabels, flash, style } = props
  const { onSelect, onSelectSection } = props
  const { tableStatusLabel } = useDryingTablesListCopy()
  const isSelecting = mode === DryingTablesListMode.Select

  const renderTable = (table: DryingTable, rowFlash: RowFlash | undefined) => {
    const isSelectable = isDryingTableSelectable(table)
    const availableSizeTypes = table.getAvailableSizeTypes()
    const sizeType = isSelecting ? selection?.get(table.id) : undefined
    return (
      <EquipmentRow
        labelNumber={table.labelNumber}
        statusLabel={tableStatusLabel(table, availableSizeTypes)}
        isFree={isSelectable}
        isSelected={sizeType !== undefined}
        isDimmed={isSelecting && !isSelectable}
        flash={rowFlash}
        role={isSelecting ? 'checkbox' : 'button'}
        onPress={isSelecting && !isSelectable ? undefined : () => onSelect(table)}
        control={
          sizeType && (
            <DryingTableSectionSlider
              aria-label={table.labelNumber}
              value={sizeType}
              sizeTypes={availableSizeTypes}
              busySize={table.getBusySize()}
              onChange={next => onSelectSection?.(table, next)}
              style={sliderStyle}
            />
          )
        }
      >
        {!isSelecting && table.busySections.length > 0 && <BusySections table={table} batchLabels={batchLabels} />}
      </EquipmentRow>
    )
  }

  return (
    <EquipmentList
      equipment={dryingTables}
      flash={flash && { ...flash, id: flash.dryingTableId }}
      renderRow={renderTable}
      style={style}
    />
  )
}

function BusySections({ table, batchLabels }: { table: DryingTable; batchLabels?: BatchLabels }) {
  const { sectionBatchLabel } = useDryingTablesListCopy()
  const styles = getStyles(useAppTheme())
  return (
    <View style={styles.sections}>
      {table.busySections.map(({ batchId, sizeType }) => (
        <View key={batchId} style={styles.section}>
          <Text variant="labelLarge">{sectionBatchLabel(sizeType, batchLabels?.get(batchId) ?? '')}</Text>
        </View>
      ))}
    </View>
  )
}

export const useDryingTablesListCopy = () => ({
  /** The available sizes come with the largest first. */
  tableStatusLabel(table: DryingTable, [size]: readonly DryingTableSectionSizeType[]) {
    if (table.status === DRYING_TABLE_STATUS_UNAVAILABLE) return t('general.dryingTablesList.unavailable')
    if (size === undefined) return t('general.dryingTablesList.busy')
    if (table.getFreeSize() === 1) return t('general.dryingTablesList.available')
    return t('general.dryingTablesList.partiallyAvailable', { size })
  },
  sectionBatchLabel: (size: DryingTableSectionSizeType, label: string) =>
    t('general.dryingTablesList.sectionBatchLabel', { size, label }),
})

const sliderStyle = { paddingHorizontal: styleTokens.spacing.md, paddingBottom: styleTokens.spacing.md }

const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    sections: { flexDirection: 'row', flexWrap: 'wrap', gap: styleTokens.spacing.sm },
    section: {
      paddingVertical: styleTokens.spacing.xs,
      paddingHorizontal: styleTokens.spacing.sm,
      borderWidth: 1,
      borderColor: colors.outline,
      borderRadius: styleTokens.radius.sm,
    },
  })
