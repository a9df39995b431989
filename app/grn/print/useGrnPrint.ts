/*
 * Takes a note through saving and printing and reports how far it has come. The route decides the
 * start: with a grnId the note is loaded, without one it is signed from the given price and
 * signature, and both ways meet in print. An error result from any step ends in Printed with a
 * failure text. The note stays in the state through each print, so a failed print can be repeated
 * without signing again.
 */
import { useNavigation } from '@react-navigation/native'
import { useEffect, useRef, useState } from 'react'
import { useGrnLabelData } from '@/app/components/notes/label/useGrnLabelData'
import { usePrinter } from '@/app/components/printing'
import { navigate, ROUTES, useRouteParams } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { useSentry } from '@/app/frame/crash-reports'
import { reasonOf } from '@/app/frame/refusals'
import { useEm } from '@/client'
import { Grn } from '@/domain/collection'
import { signGrn } from '../signGrn'

export const GrnPrintStatus = {
  Saving: 'saving',
  Printing: 'printing',
  /** The attempt is over, with or without success. */
  Printed: 'printed',
} as const
export type GrnPrintStatus = (typeof GrnPrintStatus)[keyof typeof GrnPrintStatus]

type PrintState = {
  status: GrnPrintStatus
  /** Signed and stored. From here on only printing can fail. */
  grn?: Grn
  failure?: string
}

/** Signs a new note and prints it, or prints one again that was signed before. */
export const useGrnPrint = () => {
  const { farmerId, pricePerDryKg, signature, grnId } = useRouteParams(ROUTES.GRN_PRINT)
  const navigation = useNavigation()
  const em = useEm()
  const { capture } = useSentry('GrnPrintScreen')
  const { buildLabelData } = useGrnLabelData()
  const { printGrn } = usePrinter()
  const [state, setState] = useState<PrintState>({ status: grnId ? GrnPrintStatus.Printing : GrnPrintStatus.Saving })

  // orTee reports the error and passes it on unchanged, so begin still receives it and can show
  // the reason.
  const sign = () =>
    em.do(() => signGrn(farmerId, { pricePerDryKg, signature })).orTee(error => capture(error, { section: 'signGrn' }))

  // Each setState replaces the whole state. The note must therefore be given both times, or
  // printAgain would vanish; leaving out the failure at the start clears that of the last attempt.
  const print = async (grn: Grn) => {
    setState({ status: GrnPrintStatus.Printing, grn })
    const printed = await buildLabelData(grn, signature || grn.signature).andThen(printGrn)
    const failure = printed.isErr() ? t('field.grnPrint.failedLabel', { reason: printed.error.message }) : undefined
    setState({ status: GrnPrintStatus.Printed, grn, failure })
  }

  const begin = async () => {
    // Without a note the state gets no grn, so a failed signing can't be repeated from here.
    const got = await (grnId ? Grn.loadById<Grn>(grnId) : sign())
    if (got.isOk()) return print(got.value)
    const failedText = grnId ? 'field.grnPrint.failedLabel' : 'field.grnPrint.saveFailedLabel'
    setState({ status: GrnPrintStatus.Printed, failure: t(failedText, { reason: reasonOf(got.error) }) })
  }

  // One signature makes one note, however often effects run.
  const hasBegun = useRef(false)
  // Runs after each render, as it has no dependency list. The ref is set before begin starts, so a
  // render during the saving finds it taken.
  useEffect(() => {
    if (hasBegun.current) return
    hasBegun.current = true
    void begin()
  })

  const { grn } = state
  return {
    ...state,
    farmerId,
    printAgain: grn && (() => void print(grn)),
    // Leaving is ignored while the note is being saved, but not while it prints. A reprint returns
    // to the screen it was opened from; a new note leads to the farmer, even when saving it
    // failed.
    leave: () => {
      if (state.status === GrnPrintStatus.Saving) return
      if (grnId) navigation.goBack()
      else navigate(ROUTES.FARMER, { farmerId })
    },
  }
}
