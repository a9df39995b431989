import { useEffect, useState } from 'react'
import { ALLOW_NO_NFC, Debug } from '@/app/core/config'
import { useSentry } from '@/app/frame/crash-reports'
import { useAlert } from '@/app/kit/dialogs'
import { nfc } from '@/app/platform/nfc'
import { createNfcReader, type NfcReader } from './nfcReader'
import { NfcStatus } from './vocabulary'

/** Asks whether to open the system's settings, since NFC is off. */
const useNFCDisabledAlert = () =>
  useAlert({
    title: 'general.rfid.disabledDialog.title',
    message: 'general.rfid.disabledDialog.message',
    buttons: [
      { text: 'general.rfid.disabledDialog.cancelLabel', returnValue: false },
      { text: 'general.rfid.disabledDialog.openSettingLabel', returnValue: true },
    ],
  })

/** The handset's tag reader for one screen. It stops with the screen. */
export const useNfcReader = (showStatus: (status: NfcStatus) => void): NfcReader => {
  const { capture } = useSentry('useNFC')
  const askForSettings = useNFCDisabledAlert()
  const [reader] = useState(() =>
    createNfcReader({
      platform: nfc,
      askForSettings,
      showStatus,
      report: error => capture(error, { section: 'useNFC' }),
      log: Debug.logger('useNFC'),
      allowsNoNfc: ALLOW_NO_NFC,
    }),
  )
  useEffect(() => () => void reader.stopReader(), [reader])
  return reader
}

/** As `useNfcReader`, for a screen that draws how the reader stands. */
export const useNFC = () => {
  const [nfcStatus, showStatus] = useState<NfcStatus>(NfcStatus.Pending)
  const reader = useNfcReader(showStatus)
  return { nfcStatus, ...reader }
}
