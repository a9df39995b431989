import { t } from '@/app/core/texts'
import { refusedBecause } from '@/app/frame/refusals'
import { okAsync, type ResultAsync } from '@/domain/kernel'
import { JuteBag, JuteBagDomainError, type JuteBagId, type Shipment } from '@/domain/processing'

/** One after the other, up to the first that is refused. Those before it stay in the shipment. */
export const addJuteBags = (shipment: Shipment, juteBagIds: readonly JuteBagId[]): ResultAsync<unknown> =>
  juteBagIds.reduce<ResultAsync<unknown>>(
    (added, id) => added.andThen(() => JuteBag.loadById<JuteBag>(id)).andThen(juteBag => addJuteBag(shipment, juteBag)),
    okAsync(),
  )

const addJuteBag = (shipment: Shipment, juteBag: JuteBag): ResultAsync<unknown> =>
  shipment.addJuteBag(juteBag).mapErr(error => (error instanceof JuteBagDomainError ? nameBag(juteBag, error) : error))

/** Of forty bags, people must know which one to look for. */
const nameBag = ({ labelNumber: label }: JuteBag, cause: Error): Error =>
  refusedBecause(t('hub.shipmentProgress.addJuteBags.cannotShipOneError', { label }), cause)
