/*
 * Shows a farmer, a farm and the dates of their harvests in a bottom sheet, with a button wherever
 * a goods received note exists. Pressing it resolves the controller with that note's id and so
 * ends the dialog; going back resolves it with undefined. Harvests that share a note are reduced
 * to one row before they are listed.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { type AppTheme, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { useFormatDate } from '@/app/frame/dates'
import { PillButton } from '@/app/kit/buttons/PillButton'
import { BottomSheet, type ModalController, SheetHeader, useModalController } from '@/app/kit/sheets'
import type { GrnId } from '@/domain/collection'
import type { CDateTime } from '@/domain/kernel'

/**
 * A harvest without grnId is always listed; one with it is listed only if it is the first to carry
 * that id. Given note, note, none, none, the second is dropped and three rows remain. The row
 * shows the date of the first harvest, so the order of the harvests decides which date is seen.
 * The key has to be unique within the list, as React tells the rows apart by it.
 */
type OriginHarvest = { key: string; harvestDate: CDateTime; grnId?: GrnId }
type OriginDialogArgs = { farmerName: string; farmName: string; harvests: readonly OriginHarvest[] }
type Controller = ModalController<OriginDialogArgs, GrnId>

export const useOriginDialogController = (): Controller => useModalController()

/** What one farm gave to a batch. Answers with the goods received note to view. */
export function OriginDialog({ controller }: { controller: Controller }) {
  // All hooks stand above the check for data, so their order stays the same whether or not the
  // dialog has something to show.
  const { data, isOpen, ref, resolve } = controller
  const styles = getStyles(useAppTheme())
  const copy = useOriginDialogCopy()
  if (!data) return null

  const onBack = () => resolve()
  return (
    <BottomSheet isOpen={isOpen} bottomSheetRef={ref} onBack={onBack}>
      <SheetHeader title={copy.title} onBack={onBack} />
      <Row label={copy.farmerLabel} value={data.farmerName} />
      <Row label={copy.farmLabel} value={data.farmName} />
      {withEachNoteOnce(data.harvests).map(({ key, harvestDate, grnId }) => (
        <Row key={key} label={copy.dateLabel} value={copy.harvestDateValue(harvestDate)}>
          {grnId ? (
            <PillButton label={copy.viewGrnCta} onPress={() => resolve(grnId)} />
          ) : (
            <Text variant="bodySmall" style={styles.muted}>
              {copy.noGrnHint}
            </Text>
          )}
        </Row>
      ))}
    </BottomSheet>
  )
}

/**
 * The value takes the spare width, so a button or hint passed as children ends up at the far edge.
 * The minimum height keeps rows with and without a button alike.
 */
function Row({ label, value, children }: { label: string; value: string; children?: ReactNode }) {
  const styles = getStyles(useAppTheme())
  return (
    <View style={styles.row}>
      <Text variant="bodyLarge" style={styles.muted}>
        {label}
      </Text>
      <Text variant="bodyLarge" style={styles.value}>
        {value}
      </Text>
      {children}
    </View>
  )
}

/** Several harvests can share a note. */
const withEachNoteOnce = (harvests: readonly OriginHarvest[]) =>
  harvests.filter(({ grnId }, index) => !grnId || harvests.findIndex(harvest => harvest.grnId === grnId) === index)

const useOriginDialogCopy = () => {
  const { formatDate } = useFormatDate()
  return {
    title: t('general.origin.dialog.title'),
    farmerLabel: t('general.origin.dialog.farmerLabel'),
    farmLabel: t('general.origin.dialog.farmLabel'),
    dateLabel: t('general.origin.dialog.dateLabel'),
    viewGrnCta: t('general.origin.dialog.viewGrnCta'),
    noGrnHint: t('general.origin.dialog.noGrnHint'),
    // Includes the time, unlike the card, so harvests of the same day can be told apart.
    harvestDateValue: (date: CDateTime) => formatDate(date, 'LLL dd, HH:mm') ?? '',
  }
}

const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.sm, minHeight: TOUCH_TARGET },
    muted: { color: colors.onSurfaceVariant },
    value: { flex: 1, fontWeight: '700' },
  })
