/*
 * Shows one jute bag of a shipment with its label, location and weights, and lets the user remove
 * it or go on to one of its batches. The sheet changes nothing itself: it resolves the controller
 * with the chosen action, or with nothing when closed, and the caller acts on that. Removal takes
 * two steps, a sheet of facts and then a sheet that asks again, and a local flag decides which of
 * them is mounted. The controller's promise stays open while the user moves between the two.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { JuteBagWeights, wrappableLabelNumber } from '@/app/components/jute-bags'
import { hasScreen, ROUTES } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { BottomSheet, type ModalController, SheetHeader, useModalController } from '@/app/kit/sheets'
import type { BatchId, JuteBagId } from '@/domain/processing'

type ShipmentJuteBagDialogArgs = {
  juteBagId: JuteBagId
  isShipped: boolean
  labelNumber: string
  locationLabel: string
  totalWeightInGrams: number
  /**
   * Both `batchId` and `weightInGrams` may be missing from a row, so a consumer can't count on
   * having a batch to open or a weight to show.
   */
  rows: readonly { key: string; batchId?: BatchId; label: string; weightInGrams?: number }[]
}
/**
 * The batch id travels with 'view-batch' because a bag can have several rows; 'remove' needs no
 * id, as the caller knows which bag it opened the sheet for.
 */
type ShipmentJuteBagDialogResult = { action: 'remove' } | { action: 'view-batch'; batchId: BatchId }
type Controller = ModalController<ShipmentJuteBagDialogArgs, ShipmentJuteBagDialogResult>

export const useShipmentJuteBagDialogController = (): Controller => useModalController()

/** Shows a jute bag of a shipment. One that has not left can be taken out. */
export function ShipmentJuteBagDialog({ controller }: { controller: Controller }) {
  // The key ties the state below to one opening. Without it, a sheet that was left on the removal
  // step could come up there again for the next bag.
  const { data, opening } = controller
  return data ? <JuteBagSheets key={opening} controller={controller} bag={data} /> : null
}

type SheetProps = { controller: Controller; bag: ShipmentJuteBagDialogArgs }

/** Two sheets, so that a double tap on the first doesn't answer the second. */
function JuteBagSheets(props: SheetProps) {
  // The two branches render different component types, so React unmounts one sheet and mounts the
  // other instead of updating it in place. Both get the same controller, so either can give the
  // final answer.
  const [isRemoving, setIsRemoving] = useState(false)
  return isRemoving ? (
    <RemovalSheet {...props} onBack={() => setIsRemoving(false)} />
  ) : (
    <FactsSheet {...props} onRemove={() => setIsRemoving(true)} />
  )
}

/**
 * The first step. Its remove button only switches to the second sheet and resolves nothing, and it
 * is left out for a shipped bag, which closes the one way to removal.
 */
function FactsSheet({ controller, bag, onRemove }: SheetProps & { onRemove: () => void }) {
  const { isOpen, ref, resolve } = controller
  const copy = useShipmentJuteBagDialogCopy()
  const close = () => resolve()
  // Ends the sheet with the batch as its answer and leaves the navigation to the caller. Rows get
  // this handler only if the app has the batch details screen; otherwise they get undefined, so no
  // answer names a screen that can't be opened.
  const viewBatch = (batchId: BatchId) => resolve({ action: 'view-batch', batchId })
  return (
    <BottomSheet isOpen={isOpen} bottomSheetRef={ref} onBack={close}>
      <View style={styles.content}>
        <SheetHeader title={copy.title} onClose={close} />
        <Fact label={copy.juteBagLabel} value={wrappableLabelNumber(bag.labelNumber)} />
        <Fact label={copy.locationLabel} value={bag.locationLabel} />
        <JuteBagWeights
          rows={bag.rows}
          totalInGrams={bag.totalWeightInGrams}
          onRowPress={hasScreen(ROUTES.HUB_BATCH_DETAILS) ? viewBatch : undefined}
        />
        <ButtonRow>
          <CustomButton variant="secondary" label={copy.closeCta} onPress={close} />
          {!bag.isShipped && <CustomButton label={copy.removeCta} onPress={onRemove} />}
        </ButtonRow>
      </View>
    </BottomSheet>
  )
}

/**
 * The second step. Going back and the cancel button return to the facts with the question still
 * open, whereas the header's close resolves with nothing and ends the whole dialog. Only the
 * confirm button here answers 'remove'.
 */
function RemovalSheet({ controller, bag, onBack }: SheetProps & { onBack: () => void }) {
  const { isOpen, ref, resolve } = controller
  const copy = useShipmentJuteBagDialogCopy()
  return (
    <BottomSheet isOpen={isOpen} bottomSheetRef={ref} onBack={onBack}>
      <View style={styles.content}>
        <SheetHeader title={copy.confirmTitle} onBack={onBack} onClose={() => resolve()} />
        <Text variant="bodyLarge" style={styles.hint}>
          {copy.confirmHint(wrappableLabelNumber(bag.labelNumber))}
        </Text>
        <ButtonRow>
          <CustomButton variant="secondary" label={copy.confirmCancelCta} onPress={onBack} />
          <CustomButton label={copy.confirmRemoveCta} onPress={() => resolve({ action: 'remove' })} />
        </ButtonRow>
      </View>
    </BottomSheet>
  )
}

/**
 * The value takes the width the label leaves and is aligned right, so a long location wraps within
 * its own column.
 */
function Fact({ label, value }: { label: string; value: string }) {
  return (
    <View style={styles.fact}>
      <Text variant="bodyLarge">{label}</Text>
      <Text variant="bodyLarge" style={styles.value}>
        {value}
      </Text>
    </View>
  )
}

const useShipmentJuteBagDialogCopy = () => ({
  title: t('general.juteBags.juteBag.title'),
  juteBagLabel: t('general.juteBags.juteBag.juteBagLabel'),
  locationLabel: t('general.juteBags.juteBag.locationLabel'),
  closeCta: t('hub.shipmentProgress.juteBags.closeCta'),
  removeCta: t('hub.shipmentProgress.juteBags.removeCta'),
  confirmTitle: t('hub.shipmentProgress.juteBags.confirmTitle'),
  // A function, since the label number is known only where the sheet renders; the other texts need
  // no parameters.
  confirmHint: (label: string) => t('hub.shipmentProgress.juteBags.confirmHint', { label }),
  confirmCancelCta: t('hub.shipmentProgress.juteBags.confirmCancelCta'),
  confirmRemoveCta: t('hub.shipmentProgress.juteBags.confirmRemoveCta'),
})

const styles = StyleSheet.create({
  content: { gap: styleTokens.spacing.normal },
  fact: { flexDirection: 'row', gap: styleTokens.spacing.sm },
  value: { flex: 1, fontWeight: '700', textAlign: 'right' },
  hint: { textAlign: 'center', paddingVertical: styleTokens.spacing.sm },
})
