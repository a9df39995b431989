/*
 * Gathers what the progress screen of one batch shows and does into a single object. The batch id
 * comes from the route, the guard is built for that id, and the guard's key goes into the data
 * read, so the guard has to come first. The loaded batch, its comments and its metrics then feed
 * the hooks for notes and moisture, while the same guard carries the submissions of moves and
 * shrinking. Where the batch is located decides whether the bagging and bagged parts are active,
 * and which next step is offered.
 */
import { useIsFocused } from '@react-navigation/native'
import { useSelector } from 'react-redux'
import { tableSection } from '@/app/components/batches'
import { useJuteBagsViewer } from '@/app/components/jute-bags'
import { useQrCodeDialogController } from '@/app/components/printing/QrCodeDialog'
import { navigate, ROUTES, useRouteParams } from '@/app/core/routes'
import { selectUserRoles } from '@/app/core/store'
import { useCurrentFacility, useFacilityUsers } from '@/app/frame/queries'
import {
  FARM_HARVEST_GRADE_PREMIUM,
  QR_CODE_PAYLOAD_TYPE_ENTITY_ID,
  QrCodeParser,
  USER_ROLE_HUB_SUPERVISOR,
} from '@/domain/kernel'
import {
  BATCH_LOCATION_TYPE_BAGGED,
  BATCH_LOCATION_TYPE_BAGGING,
  BATCH_LOCATION_TYPE_DRYING_TABLE,
  BATCH_LOCATION_TYPE_TUMBLER,
  BatchLabel,
  type BatchLocationType,
  E_BATCH,
} from '@/domain/processing'
import { useBaggingFlow } from '../bagging'
import { useBatchJuteBags, useBatchProgressData } from '../data'
import { useBatchGuard } from './useBatchGuard'
import { useBatchNotes } from './useBatchNotes'
import { useBatchProgressScreenCopy } from './useBatchProgressScreenCopy'
import { useMoisture } from './useMoisture'
import { useShrinkSection } from './useShrinkSection'
import { useStageMoves } from './useStageMoves'

/** One batch on its way from the tumbler into the bags, and everything that is done to it there. */
export const useBatchProgress = () => {
  const { batchId } = useRouteParams(ROUTES.HUB_BATCH_PROGRESS)
  const isFocused = useIsFocused()
  const copy = useBatchProgressScreenCopy()
  const guard = useBatchGuard(batchId)
  const { handleSubmit, syncNow, key } = guard
  const data = useBatchProgressData({ batchId, runWhen: isFocused, key })
  const { batch, comments, metrics } = data
  // Undefined until there is a batch, so the stage comparisons below are false and no next step is
  // offered.
  const locationType = batch?.location.type

  const { getUserName } = useFacilityUsers()
  const notes = useBatchNotes({ comments, getUserName, guard })
  const moisture = useMoisture({ batch, metrics, getUserName, guard })

  const moves = useStageMoves(batchId, guard)
  const shrinkSection = useShrinkSection({ batchId, dryingTables: data.dryingTables, guard })

  const isBagging = locationType === BATCH_LOCATION_TYPE_BAGGING
  // Hooks have to run on each render, so the stage goes in as a flag instead of an if around the
  // call. A batch on a drying table gives false here even while the screen has focus.
  const bagging = useBaggingFlow({ batch, isActive: isFocused && isBagging, key, handleSubmit, syncNow })

  const isBagged = locationType === BATCH_LOCATION_TYPE_BAGGED
  const { juteBags } = useBatchJuteBags({ batchId, runWhen: isFocused && isBagged, key })
  const viewer = useJuteBagsViewer({ batchId, juteBags, handleSubmit })

  const qrCode = useQrCodeDialogController()
  const { facility } = useCurrentFacility()
  const showQrCode = () => {
    // The payload needs the id of the batch and the caption needs the label builder of the
    // facility, so nothing opens until both are there.
    if (!batch || !facility) return
    const payload = { qrCodeType: QR_CODE_PAYLOAD_TYPE_ENTITY_ID, entityType: E_BATCH, entityId: batch.id } as const
    void qrCode.open({
      title: copy.qrCodeTitle,
      payload: QrCodeParser.build(payload),
      caption: facility.labelBuilder(BatchLabel).build(batch.labelNumber),
    })
  }

  // Whichever of their roles is active.
  const isSupervisor = useSelector(selectUserRoles).includes(USER_ROLE_HUB_SUPERVISOR)
  // All three conditions have to hold. A premium batch in a tumbler qualifies for a supervisor,
  // but the same batch no longer does once its location is bagging.
  const canMarkDomestic =
    isSupervisor &&
    batch?.grade === FARM_HARVEST_GRADE_PREMIUM &&
    (locationType === BATCH_LOCATION_TYPE_TUMBLER || locationType === BATCH_LOCATION_TYPE_DRYING_TABLE)

  /** What moves the batch on from where it is. A bagged batch has arrived. */
  const nextSteps: Partial<Record<BatchLocationType, { label: string; onPress: () => void; isDisabled?: boolean }>> = {
    [BATCH_LOCATION_TYPE_TUMBLER]: { label: copy.moveToDryingCtaLabel, onPress: moves.moveToDrying },
    [BATCH_LOCATION_TYPE_DRYING_TABLE]: { label: copy.moveToBaggingCtaLabel, onPress: moves.moveToBagging },
    [BATCH_LOCATION_TYPE_BAGGING]: {
      label: copy.finishBaggingCtaLabel,
      // The handler has to return nothing, so the promise is dropped with void.
      onPress: () => void bagging.onFinishBagging(),
      isDisabled: !bagging.canFinishBagging,
    },
  }

  // The next step is undefined in two cases: no batch is loaded yet, or the batch is bagged, which
  // has no entry in the map above. The menu reuses handlers of the hooks, so an action started
  // there takes the same path as one started elsewhere on the screen.
  return {
    copy,
    guard,
    load: data.load,
    batch,
    wetTotals: data.wetTotals,
    tumbler: data.tumbler,
    tableSections: data.dryingTables.map(table => tableSection(table, batchId)),
    notes,
    moisture,
    moves,
    shrinkSection,
    bagging,
    bagged: { juteBags, viewer },
    nextStep: locationType && nextSteps[locationType],
    menu: {
      canMarkDomestic,
      canShrinkSection: shrinkSection.canShrink,
      onViewDetails: () => navigate(ROUTES.HUB_BATCH_DETAILS, { batchId }),
      onShrinkSection: shrinkSection.shrink,
      onShowQrCode: showQrCode,
      onMarkDomestic: notes.markDomestic,
    },
    qrCode,
  }
}
