import { alertQueue } from '../alertQueue'
import { pressBack } from '../backButton.web'
import { isKeptAwake } from '../keepAwake.web'
import { simulatedCodes } from './codes'
import { findCodes } from './codeTray'
import { simulatedNetwork } from './network'
import { simulatedNfc } from './nfc'
import { simulatedOrientation } from './orientation'
import { simulatedPermissions } from './permissions'
import { simulatedPosition } from './position'
import { simulatedPrinter } from './printer'
import { followSyncs } from './startedClient'
import { tagOf } from './tagOf'
import { findTags, surroundings } from './tagTray'
import { dialled } from './telephone'

/**
 * What happens to a handset from outside. The panel beside the phone works with it, and so do tests, which find it on
 * the page as `handset`. Each part lives in a file of its own and is added here.
 */
export const simulatedHandset = {
  position: simulatedPosition,
  network: simulatedNetwork,
  nfc: { ...simulatedNfc, findTags, tagOf },
  surroundings,
  codes: { ...simulatedCodes, findCodes },
  followSyncs,
  back: { press: pressBack },
  printer: simulatedPrinter,
  permissions: simulatedPermissions,
  dialled,
  display: { isKeptAwake, orientation: simulatedOrientation.get, subscribe: simulatedOrientation.subscribe },
  alerts: {
    /** The alert that waits for an answer, if there is one. */
    current: alertQueue.current,
    press(button: string): boolean {
      const alert = alertQueue.current()
      const index = alert?.buttons.indexOf(button) ?? -1
      if (index >= 0) alert?.answer(index)
      return index >= 0
    },
  },
}

export type SimulatedHandset = typeof simulatedHandset

declare global {
  var handset: SimulatedHandset
}

globalThis.handset = simulatedHandset
