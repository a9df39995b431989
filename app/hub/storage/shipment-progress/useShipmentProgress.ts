import { useViewBatchDetails } from '@/app/components/batches'
import { type JuteBagListItem, useAllJuteBagsDialogController, useJuteBagDialogArgs } from '@/app/components/jute-bags'
import { ROUTES, useRouteParams } from '@/app/core/routes'
import { useSdkPermissions } from '@/app/core/session/useSdkPermissions'
import { t } from '@/app/core/texts'
import { tellThatNothingWasSaved, tellThatRoleIsNotAllowed, useScreenGuard } from '@/app/frame/guard'
import { afterSheetClose } from '@/app/kit/sheets'
import { useCustomToast } from '@/app/kit/toasts'
import { DomainError, ensureThat, type ResultAsync } from '@/domain/kernel'
import { JuteBag, SHIPMENT_STATUS_CANCELLED, SHIPMENT_STATUS_SHIPPED, Shipment } from '@/domain/processing'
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
  const { shipment, isPreparing = false, juteBags = [], totalWeightInGrams = 0 } = load.result ?? {}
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
    submit(() => loadPreparingShipment(shipmentId).andThen(preparing => addJuteBags(preparing, juteBagIds)))
  }

  const confirm = async (type: ShipmentConfirmType) => {
    const newest = await syncPreparingShipment()
    if (!newest) return undefined
    const { title, grade, notes } = newest
    const held = { count: juteBags.length, totalWeightInGrams }
    const totals = await newest.getJuteBagsTotals().unwrapOr(held)
    const answer = await sheets.confirm.open({
      type,
      title,
      grade,
      notes,
      juteBagsCount: totals.count,
      totalWeightInGrams: totals.totalWeightInGrams,
    })
    if (!answer) return undefined
    // Without a text the notes stay as they are: a colleague may have changed them while the sheet was open.
    return { notes: answer.notes === notes ? undefined : answer.notes || undefined }
  }

  const markAsShipped = async () => {
    const payload = await confirm(ShipmentConfirmType.Ship)
    if (payload) submit(() => loadPreparingShipment(shipmentId).andThen(preparing => preparing.ship(payload)))
  }

  const cancelShipment = async () => {
    if (!canCancelShipments) return tellThatRoleIsNotAllowed()
    if (juteBags.length > 0) return showInfoToast(t('hub.shipmentProgress.cannotCancelError'))
    const payload = await confirm(ShipmentConfirmType.Cancel)
    if (payload) submit(() => loadPreparingShipment(shipmentId).andThen(preparing => preparing.cancel(payload)))
  }

  const editNotes = async () => {
    const notes = shipment?.notes ?? ''
    const answer = await sheets.editNotes.open({ notes })
    if (!answer) return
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
    const [args] = await Promise.all([loadJuteBagArgs(juteBag, { isReadOnly: true }), afterSheetClose()])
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

const titleOf = (shipment?: Shipment) => {
  if (shipment?.status === SHIPMENT_STATUS_SHIPPED) return t('hub.shipmentProgress.shippedTitle')
  if (shipment?.status === SHIPMENT_STATUS_CANCELLED) return t('hub.shipmentProgress.cancelledTitle')
  return t('hub.shipmentProgress.headerTitle')
}
