/*
 * Lists the codes of the handset in a tray, where holding one out shows its text to the camera for
 * a limited time.
 */
import { CodeKinds } from '@/app/platform/simulated/codeTray'
import { Part, type PartProps } from './Part'
import { Tray } from './Tray'

/** Printed codes for the phone's camera. */
export function CodesPart({ handset }: PartProps) {
  const { findCodes, showCode } = handset.codes
  return (
    <Part title="Codes nearby">
      <Tray
        handset={handset}
        kinds={CodeKinds}
        find={findCodes}
        action="Show"
        glyph="qrcode"
        holdOut={({ text }, withinMs) => showCode(text, withinMs)}
      />
    </Part>
  )
}
