import { createSlice, type PayloadAction } from '@reduxjs/toolkit'

/** A label printer as its driver lists it. */
export type PrinterDevice = { address: string; name?: string }

type PrinterState = {
  deviceForPrinting: PrinterDevice | null
  /** A text or the address of a picture, on its way from a test screen to the preview. */
  contentToPrint: string | null
}

const initialState: PrinterState = { deviceForPrinting: null, contentToPrint: null }

export const printerSlice = createSlice({
  name: 'printerReducer',
  initialState,
  reducers: {
    setPrinter(state, { payload }: PayloadAction<PrinterDevice>) {
      state.deviceForPrinting = payload
    },
    clearPrinter: () => initialState,
    setContentToPrint(state, { payload }: PayloadAction<string>) {
      state.contentToPrint = payload
    },
  },
})

export const { setPrinter, clearPrinter, setContentToPrint } = printerSlice.actions
