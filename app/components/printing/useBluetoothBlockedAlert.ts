import { useAlert } from '@/app/kit/dialogs'

/** Tells why nothing prints. Resolves with whether the user wants the settings. */
export const useBluetoothBlockedAlert = () =>
  useAlert({
    title: 'general.printer.blockedTitle',
    defaultTitle: 'Bluetooth is not allowed',
    message: 'general.printer.blockedMessage',
    defaultMessage: 'Printing needs Bluetooth. Allow it in the app settings to print.',
    buttons: [
      { text: 'general.printer.openSettingsCta', defaultText: 'Open Settings', returnValue: true },
      { text: 'general.printer.cancelCta', defaultText: 'Cancel', returnValue: false },
    ],
  })
