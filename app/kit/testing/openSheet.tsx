/*
 * Mounts a sheet with a real controller, opens it from an effect and hands its answer to the test
 * as a promise. The promise gives undefined when the sheet closes without a choice.
 */
import { render } from '@testing-library/react'
import { type ComponentType, useEffect } from 'react'
import { type ModalController, useModalController } from '../sheets'
import { AroundSheets } from './AroundSheets'

type OpenedSheetProps<Data, Result> = {
  Sheet: ComponentType<{ controller: ModalController<Data, Result> }>
  data: Data
  onAnswer: (answer: Result | undefined) => void
}

function OpenedSheet<Data, Result>({ Sheet, data, onAnswer }: OpenedSheetProps<Data, Result>) {
  const controller = useModalController<Data, Result>()
  const { open } = controller
  // A change of `data` or `onAnswer` would open the sheet again and answer the first opening with
  // nothing. `openSheet` renders once, so both stay the same.
  useEffect(() => void open(data).then(onAnswer), [open, data, onAnswer])
  return <Sheet controller={controller} />
}

/** Opens a sheet as a screen does, and gives its answer. */
export const openSheet = <Data, Result>(Sheet: OpenedSheetProps<Data, Result>['Sheet'], data: NoInfer<Data>) =>
  new Promise<Result | undefined>(onAnswer => {
    render(<OpenedSheet Sheet={Sheet} data={data} onAnswer={onAnswer} />, { wrapper: AroundSheets })
  })
