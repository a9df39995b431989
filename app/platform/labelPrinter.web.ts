import { simulatedPrinter } from './simulated/printer'

/** No browser reaches a label printer, so there the printer is simulated. */
export const labelPrinter = simulatedPrinter.platform
