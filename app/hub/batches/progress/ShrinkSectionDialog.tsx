/*
 * Lets somebody pick a table and a smaller section on it for a batch, and answers with both. The
 * dialog guards against an empty list and ties closing to an answer without a section. The form
 * inside holds the position of the table and the chosen size, and everything else it draws follows
 * from the option at that position. Nothing is saved here.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Divider, Text } from 'react-native-paper'
import { DryingTableSectionSlider } from '@/app/components/drying-tables'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { BottomSheet, type ModalController, SheetHeader, useModalController } from '@/app/kit/sheets'
import {
  type BatchId,
  type DryingTable,
  type DryingTableSectionSizeType,
  dryingTableSectionSize,
} from '@/domain/processing'
import { TableChoice } from './TableChoice'

/** A table on which the batch takes more than the least there is. */
export type ShrinkOption = {
  dryingTable: DryingTable
  /**
   * What the batch takes now, shown in its row and on the slider until a smaller size is chosen.
   */
  sizeType: DryingTableSectionSizeType
  /** The smallest first. */
  smallerSizeTypes: readonly DryingTableSectionSizeType[]
  /** Who else dries there. A batch that this handset doesn't know has an empty label. */
  others: readonly { batchId: BatchId; sizeType: DryingTableSectionSizeType; label: string }[]
}

type SmallerSection = { dryingTable: DryingTable; sectionSizeType: DryingTableSectionSizeType }
type Controller = ModalController<{ tables: readonly ShrinkOption[] }, SmallerSection>

export const useShrinkSectionDialogController = (): Controller => useModalController()

/** Answers with the table on which the batch makes room, and with how much it keeps. */
export function ShrinkSectionDialog({ controller }: { controller: Controller }) {
  const { data, isOpen, opening, ref, resolve } = controller
  const { title } = useShrinkSectionDialogCopy()
  // The form reads the option at position 0 straight away, so it must not be drawn without at
  // least one table.
  if (!data?.tables.length) return null
  // Back, the header and Cancel all come through here and resolve without a section, so whoever
  // awaits the answer isn't left waiting.
  const onClose = () => resolve()
  // The form is keyed by opening: when that changes, position and choice start anew, and a
  // position from a longer list can't outlive it.
  return (
    <BottomSheet isOpen={isOpen} bottomSheetRef={ref} onBack={onClose}>
      <SheetHeader title={title} onClose={onClose} />
      <SectionForm key={opening} tables={data.tables} onCancel={onClose} onShrink={resolve} />
    </BottomSheet>
  )
}

type SectionFormProps = {
  tables: readonly ShrinkOption[]
  onCancel: () => void
  onShrink: (section: SmallerSection) => void
}

function SectionForm({ tables, onCancel, onShrink }: SectionFormProps) {
  const copy = useShrinkSectionDialogCopy()
  // An index into tables, not a table number.
  const [position, setPosition] = useState(0)
  // Undefined until the slider is moved. It then shows the present size, and the button stays
  // disabled, so the section can't be "shrunk" to what it already is.
  const [chosen, setChosen] = useState<DryingTableSectionSizeType>()
  // The cast holds because position starts at 0 in a list that isn't empty, and later comes from
  // TableChoice, which gets one label for each table.
  const { dryingTable, sizeType, smallerSizeTypes, others } = tables[position] as ShrinkOption

  // The choice is dropped with the table, since a size picked for one table need not be among the
  // smaller sizes of the next.
  const choose = (next: number) => {
    setPosition(next)
    setChosen(undefined)
  }
  // In the order of tables, so that the position TableChoice reports fits both lists.
  const labels = tables.map(table => table.dryingTable.labelNumber)
  // The busy size given to the slider adds up the sections of the other batches and leaves this
  // one out: others of size 1 and 2 would give 3, and with no others it is 0.
  return (
    <View style={styles.form}>
      <Divider />
      <View style={styles.row}>
        <Text variant="bodyLarge">{copy.dryingTableLabel}</Text>
        {tables.length > 1 ? (
          <TableChoice labels={labels} selected={position} onSelect={choose} />
        ) : (
          <Text variant="bodyLarge" style={styles.value}>
            {dryingTable.labelNumber}
          </Text>
        )}
      </View>
      <SectionRow label={copy.thisBatchLabel} sizeType={sizeType} />
      {others.map(other => (
        <SectionRow key={other.batchId} label={copy.otherBatchLabel(other.label)} sizeType={other.sizeType} />
      ))}
      <Divider />
      <Text variant="bodyLarge" style={styles.value}>
        {copy.shrinkToLabel}
      </Text>
      <DryingTableSectionSlider
        aria-label={copy.shrinkToLabel}
        value={chosen ?? sizeType}
        sizeTypes={smallerSizeTypes}
        busySize={others.reduce((size, other) => size + dryingTableSectionSize(other.sizeType), 0)}
        onChange={setChosen}
      />
      <ButtonRow>
        <CustomButton variant="secondary" label={copy.cancelCtaLabel} onPress={onCancel} />
        <CustomButton
          label={copy.shrinkCtaLabel}
          isDisabled={!chosen}
          onPress={() => chosen && onShrink({ dryingTable, sectionSizeType: chosen })}
        />
      </ButtonRow>
    </View>
  )
}

/**
 * Shows the size type as it is stored, without a translation.
 */
function SectionRow({ label, sizeType }: { label: string; sizeType: DryingTableSectionSizeType }) {
  return (
    <View style={styles.row}>
      <Text variant="bodyLarge">{label}</Text>
      <Text variant="bodyLarge" style={styles.value}>
        {sizeType}
      </Text>
    </View>
  )
}

const useShrinkSectionDialogCopy = () => ({
  title: t('hub.batchProgress.shrinkSection.title'),
  dryingTableLabel: t('hub.batchProgress.shrinkSection.dryingTableLabel'),
  thisBatchLabel: t('hub.batchProgress.shrinkSection.thisBatchLabel'),
  // The label can be empty, for a batch that this handset doesn't know, and the text is then
  // filled with that empty label.
  otherBatchLabel: (label: string) => t('hub.batchProgress.shrinkSection.otherBatchLabel', { label }),
  shrinkToLabel: t('hub.batchProgress.shrinkSection.shrinkToLabel'),
  cancelCtaLabel: t('hub.batchProgress.shrinkSection.cancelCta'),
  shrinkCtaLabel: t('hub.batchProgress.shrinkSection.shrinkCta'),
})

const styles = StyleSheet.create({
  form: { gap: styleTokens.spacing.md },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: styleTokens.spacing.sm },
  value: { fontWeight: '700' },
})
