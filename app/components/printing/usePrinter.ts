/*
 * Builds labels and sends them to a Zebra printer over Bluetooth. The three specific print
 * functions first make ZPL from their data and then all go through `printLabel`, which picks the
 * printer, prints and reacts to a blocked permission. The chosen printer lives in the store and is
 * shared with whatever else sets it there. A label that cannot be built fails before any printer
 * is looked for.
 */
import { useMemo } from 'react'
import { useStore } from 'react-redux'
import { Debug } from '@/app/core/config'
import { type PrinterDevice, type RootState, selectDeviceForPrinting, setPrinter } from '@/app/core/store'
import { permissions } from '@/app/platform/permissions'
import { err, NotFound, ok, okAsync, type Result, type ResultAsync } from '@/domain/kernel'
import { BluetoothPermissionBlocked } from './bluetoothPermission'
import { buildGrnLabel, type GrnLabelData } from './grn-label'
import { buildQrCodeLabel, buildSignatureLabel } from './qrLabels'
import { qrModuleCount } from './qrModules'
import { useBluetoothBlockedAlert } from './useBluetoothBlockedAlert'
import { ZebraPrinter } from './ZebraPrinter'

const log = Debug.logger('usePrinter')

/**
 * Bluetooth has to be ready before the paired devices are listed. An empty list becomes
 * `NotFound`.
 */
const findFirstPrinter = (): ResultAsync<PrinterDevice> =>
  ZebraPrinter.ensureBluetooth()
    .andThen(ZebraPrinter.pairedDevices)
    .andThen(
      ([first]): Result<PrinterDevice> =>
        first ? ok(first) : err(new NotFound('No printer is paired with this device')),
    )

/** Prints on the printer that was chosen in this run, or else on the first paired one. */
export const usePrinter = () => {
  // The store itself is taken, not a selected value, so the choice is read at the moment of
  // printing and a change of it causes no new render.
  const store = useStore<RootState>()
  const showBlockedAlert = useBluetoothBlockedAlert()

  return useMemo(() => {
    const pickPrinter = (): ResultAsync<PrinterDevice> => {
      const chosen = selectDeviceForPrinting(store.getState())
      // Stored only when the search succeeds, and before printing, so the choice stays even if
      // that print fails.
      return chosen ? okAsync(chosen) : findFirstPrinter().andTee(printer => store.dispatch(setPrinter(printer)))
    }

    const offerSettings = async (error: Error) => {
      if (!(error instanceof BluetoothPermissionBlocked)) return
      // A failure to open the settings is dropped; the caller still gets the printing error.
      if (await showBlockedAlert()) permissions.openSettings().catch(() => {})
    }

    /** Takes a finished label. Who sees `BluetoothPermissionBlocked` knows that the user has been told. */
    const printLabel = (zpl: string): ResultAsync<void> => {
      log(`----- ZPL BEGIN -----\n${zpl}\n----- ZPL END -----`)
      return pickPrinter()
        .andThen(({ address }) => ZebraPrinter.print(address, zpl))
        .orTee(offerSettings)
    }

    return {
      printLabel,
      printQrCode: (label: { payload: string; caption: string }) => buildQrCodeLabel(label).asyncAndThen(printLabel),
      printSignature: (label: { signature: string; payload: string }) => buildSignatureLabel(label).andThen(printLabel),
      printGrn: (data: GrnLabelData) =>
        qrModuleCount(data.qrPayload)
          .asyncAndThen(count => buildGrnLabel(data, count))
          .andThen(printLabel),
    }
  }, [store, showBlockedAlert])
}
