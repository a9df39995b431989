/*
 * Holds the state and actions of the shipment screen. Adding bags, shipping and cancelling take
 * the same path: synchronise, load the shipment afresh, ask in a sheet, then submit a command that
 * loads it once more, since a colleague may have ended it while the sheet was open. A command that
 * succeeds reloads the data of the screen, and one that fails does so too before the person is
 * told.
 */
import { useViewBatchDetails } from '@/app/components/batches'
import { type JuteBagListItem, useAllJuteBagsDialogController, useJuteBagDialogArgs } from '@/app/components/jute-bags'
import { ROUTES, useRouteParams } from '@/app/core/routes'
import { useSdkPermissions } from '@/app/core/session/useSdkPermissions'
import { t } from '@/app/core/texts'
import { tellThatNothingWasSaved, tellThatRoleIsNotAllowed, useScreenGuard } from '@/app/frame/guard'
import { afterSheetClose } from '@/app/kit/sheets'
import { useCustomToast } from '@/app/kit/toasts'
import { DomainError, ensureThat, type ResultAsync } from '@/domain/kernel'
import {
  JuteBag,
  SHIPMENT_STATUS_CANCELLED,
  SHIPMENT_STATUS_SHIPPED,
  Shipment,
  ShipmentContentsChanged,
} from '@/domain/processing'
import { useAddJuteBagsDialogController } from '../add-jute-bags'
import {
  ShipmentConfirmType,
  useEditShipmentNotesDialogController,
  useShipmentConfirmDialogController,
  useShipmentJuteBagDialogController,
} from '../shipment-sheets'
import { addJuteBags } from './addJuteBags'
import { loadPreparingShipment } from './preparingShipment'
import { useShipmentData } from './useShipmentData'

/** A shipment from its first jute bag until it leaves. */
export const useShipmentProgress = () => {
  const { shipmentId } = useRouteParams(ROUTES.HUB_SHIPMENT_PROGRESS)
  const load = useShipmentData(shipmentId)
  // Until the first answer there is no shipment and isPreparing is false, so the screen offers
  // neither adding, shipping nor cancelling.
  const { shipment, isPreparing = false, juteBags = [] } = load.result ?? {}
  const { showInfoToast } = useCustomToast()
  const { canCancelShipments } = useSdkPermissions()
  const loadJuteBagArgs = useJuteBagDialogArgs()
  const viewBatch = useViewBatchDetails()
  const sheets = {
    allJuteBags: useAllJuteBagsDialogController(),
    juteBag: useShipmentJuteBagDialogController(),
    addJuteBags: useAddJuteBagsDialogController(),
    editNotes: useEditShipmentNotesDialogController(),
    confirm: useShipmentConfirmDialogController(),
  }

  const guard = useScreenGuard({
    isOnline: true,
    onSubmitted: load.load,
    onSubmitFailed: error => {
      // Some of it may have been saved, and the shipment may be another than it was.
      load.load()
      tellThatNothingWasSaved(error)
    },
  })
  /** What was written shows at once, whatever becomes of the synchronisation that follows. */
  const submit = (command: () => ResultAsync<unknown>) => guard.handleSubmit(() => command().andTee(load.load))

  /** Nothing once somebody has shipped or cancelled it: then the screen shows that. */
  const syncPreparingShipment = async (): Promise<Shipment | undefined> => {
    if (!shipment || !(await guard.syncNow())) return undefined
    return loadPreparingShipment(shipmentId).unwrapOr(undefined)
  }

  const askForJuteBags = async () => {
    const newest = await syncPreparingShipment()
    if (!newest) return
    const answer = await sheets.addJuteBags.open({ grade: newest.grade })
    if (!answer || answer.juteBags.length === 0) return
    const juteBagIds = answer.juteBags.map(({ id }) => id)
    // A shipment that ended while people were picking bags fails here, before the first bag is
    // touched.
    submit(() => loadPreparingShipment(shipmentId).andThen(preparing => addJuteBags(preparing, juteBagIds)))
  }

  /** Answers with the contents that the person has seen, and the notes. */
  const confirm = async (type: ShipmentConfirmType, newest: Shipment, typedNotes = newest.notes) => {
    const { title, grade, notes } = newest
    // The sheet shows the count and weight of this reading, and the same reading is returned as
    // seen, so shipping can be checked against what the person confirmed.
    const contents = await newest.getJuteBags().map(inShipment => ({
      juteBagIds: inShipment.exportEntityIds(),
      totalWeightInGrams: inShipment.getTotalWeightInGrams(),
    }))
    if (contents.isErr()) return tellThatNothingWasSaved(contents.error)
    const seen = contents.value
    // typedNotes fills the field, but the answer is compared with the stored notes. With 'dry'
    // stored, an unchanged 'dry' gives undefined, and 'dry, two pallets' gives that text. An
    // emptied field gives undefined as well.
    const answer = await sheets.confirm.open({
      type,
      title,
      grade,
      notes: typedNotes,
      juteBagsCount: seen.juteBagIds.length,
      totalWeightInGrams: seen.totalWeightInGrams,
    })
    if (!answer) return undefined
    // Without a text the notes stay as they are: a colleague may have changed them while the sheet was open.
    return { seen, payload: { notes: answer.notes === notes ? undefined : answer.notes || undefined } }
  }

  /** Asks once more when a colleague has changed the contents meanwhile. */
  const confirmShipping = async (newest: Shipment, typedNotes?: string) => {
    // On a second round typedNotes brings back what was typed in the first. When that is
    // undefined, the default in confirm falls back to the notes of the newest shipment.
    const confirmed = await confirm(ShipmentConfirmType.Ship, newest, typedNotes)
    if (!confirmed) return
    const { seen, payload } = confirmed
    submit(() =>
      loadPreparingShipment(shipmentId).andThen(preparing =>
        preparing
          .ensureStillHolds(seen)
          .orTee(error => {
            // orTee looks at the error and passes it on, so ship is skipped and this submission
            // still counts as failed. The new question runs beside it, unawaited, and submits on
            // its own once it is answered.
            if (error instanceof ShipmentContentsChanged) void confirmShipping(preparing, payload.notes)
          })
          .andThen(() => preparing.ship(payload)),
      ),
    )
  }

  const markAsShipped = async () => {
    const newest = await syncPreparingShipment()
    if (newest) await confirmShipping(newest)
  }

  const cancelShipment = async () => {
    if (!canCancelShipments) return tellThatRoleIsNotAllowed()
    // Bags on the loaded list end it here, before a synchronisation or a sheet.
    if (juteBags.length > 0) return showInfoToast(t('hub.shipmentProgress.cannotCancelError'))
    const newest = await syncPreparingShipment()
    const confirmed = newest && (await confirm(ShipmentConfirmType.Cancel, newest))
    if (!confirmed) return
    submit(() => loadPreparingShipment(shipmentId).andThen(preparing => preparing.cancel(confirmed.payload)))
  }

  const editNotes = async () => {
    const notes = shipment?.notes ?? ''
    const answer = await sheets.editNotes.open({ notes })
    if (!answer) return
    // Compares with the text the person started from: if that was 'dry' and the notes are 'wet' by
    // now, the save is refused instead of overwriting them. The plain load, unlike
    // loadPreparingShipment, does not turn away a shipment that has left or was cancelled.
    submit(() =>
      Shipment.loadById<Shipment>(shipmentId)
        .andThrough(current =>
          ensureThat(current.notes === notes, DomainError, ['Somebody else has changed the notes meanwhile']),
        )
        .andThen(current => current.updateNotes(answer)),
    )
  }

  const viewJuteBags = async () => {
    const title = t('hub.shipmentProgress.juteBags.title')
    const chosenId = await sheets.allJuteBags.open({ juteBags, title, isGrouped: false, showsTotal: true })
    const chosen = juteBags.find(({ juteBagId }) => juteBagId === chosenId)
    if (chosen) await viewJuteBag(chosen)
  }

  const viewJuteBag = async ({ juteBag, ...item }: JuteBagListItem) => {
    if (!juteBag) return
    // The rows load while the list sheet closes, and the next sheet waits for both.
    const [args] = await Promise.all([loadJuteBagArgs(juteBag, { isReadOnly: true }), afterSheetClose()])
    // A failed load still opens the sheet, with no rows, so the rest of the bag's details stay in
    // reach.
    const shares = args.isOk() ? args.value.rows : []
    const answer = await sheets.juteBag.open({
      ...item,
      rows: shares.map(({ juteBagHarvestId, ...share }) => ({ key: juteBagHarvestId, ...share })),
    })
    if (answer?.action === 'view-batch') await viewBatch?.(answer.batchId)
    if (answer?.action === 'remove') {
      submit(() =>
        JuteBag.loadById<JuteBag>(item.juteBagId).andThen(bag => bag.removeFromShipmentByShipmentId({ shipmentId })),
      )
    }
  }

  // isPreparing decides before the status does, as a cancelled shipment that was filled again goes
  // on under the usual title.
  return {
    title: isPreparing ? t('hub.shipmentProgress.headerTitle') : titleOf(shipment),
    guard,
    load,
    isPreparing,
    askForJuteBags,
    viewJuteBags,
    viewBatch,
    editNotes,
    markAsShipped,
    cancelShipment,
    sheets,
  }
}

/**
 * Without a shipment, as during loading, the general title is used.
 */
const titleOf = (shipment?: Shipment) => {
  if (shipment?.status === SHIPMENT_STATUS_SHIPPED) return t('hub.shipmentProgress.shippedTitle')
  if (shipment?.status === SHIPMENT_STATUS_CANCELLED) return t('hub.shipmentProgress.cancelledTitle')
  return t('hub.shipmentProgress.headerTitle')
}
