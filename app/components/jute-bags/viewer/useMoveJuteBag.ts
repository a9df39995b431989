import { t } from '@/app/core/texts'
import { refusedBecause } from '@/app/frame/refusals'
import { afterSheetClose } from '@/app/kit/sheets'
import { combineAsync, type ResultAsync } from '@/domain/kernel'
import { JuteBag, JuteBagsStorage, JuteBagsStorageDomainError } from '@/domain/processing'
import { useMoveJuteBagDialogController } from '../storages/MoveJuteBagDialog'
import { useJuteBagLabels } from '../useJuteBagLabels'
import { readJuteBagLocation } from './juteBagLocation'

/** Runs a command through the guard of the screen, which tells the user how it ended. */
export type HandleSubmit = (command: () => ResultAsync<unknown>) => void

type MoveJuteBagOptions = {
  handleSubmit: HandleSubmit
  /** The bags are plastic ones with labels written by hand: they go into no cocoon. */
  isManual?: boolean
}

/** Asks where a jute bag goes, and moves it there. */
export const useMoveJuteBag = ({ handleSubmit, isManual = false }: MoveJuteBagOptions) => {
  const moveController = useMoveJuteBagDialogController()
  const { locationLabel, storageLabel, unknownLocationLabel } = useJuteBagLabels()

  const openMoveJuteBag = async (juteBag: JuteBag): Promise<void> => {
    const [location] = await Promise.all([readJuteBagLocation(juteBag), afterSheetClose()])
    const choice = await moveController.open({
      juteBag,
      labelNumber: juteBag.labelNumber,
      currentLocationLabel: location.map(locationLabel).unwrapOr(unknownLocationLabel),
      allowCocoon: juteBag.isSealed() && !isManual,
    })
    if (!choice) return
    handleSubmit(() => moveTo(choice.storage, juteBag).mapErr(error => nameStorage(choice.storage, error)))
  }
  /** What a storage says of itself, as that it is full, tells nobody which one it was. */
  const nameStorage = (storage: JuteBagsStorage | undefined, cause: Error): Error => {
    if (!storage || !(cause instanceof JuteBagsStorageDomainError)) return cause
    return refusedBecause(t('general.juteBags.moveJuteBag.cannotMoveError', { location: storageLabel(storage) }), cause)
  }

  return { moveController, openMoveJuteBag }
}

/** A synchronisation may have brought news of both since the sheet opened. */
const moveTo = (storage: JuteBagsStorage | undefined, { id }: JuteBag): ResultAsync<unknown> => {
  const juteBag = JuteBag.loadById<JuteBag>(id)
  if (!storage) return juteBag.andThen(bag => bag.moveFromStorage())
  return combineAsync(juteBag, JuteBagsStorage.loadById<JuteBagsStorage>(storage.id)).andThen(([bag, target]) =>
    bag.moveToStorage(target),
  )
}
