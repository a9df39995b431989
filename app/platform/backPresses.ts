/** Answers whether it took the press. Then the press has done its work, and nobody further down is asked. */
export type BackHandler = () => boolean

type Registration = { handler: BackHandler; level: number }

/**
 * Who hears a press of the back button: what lies highest on the screen first, and on one
 * level whoever registered last. Without levels, a screen that registers anew under an
 * open sheet would take the press from the sheet.
 */
export const createBackPresses = () => {
  let registrations: Registration[] = []

  return {
    register(handler: BackHandler, level: number) {
      const registration = { handler, level }
      registrations = [registration, ...registrations].sort((a, b) => b.level - a.level)
      return () => {
        registrations = registrations.filter(other => other !== registration)
      }
    },
    press: (): boolean => registrations.some(({ handler }) => handler()),
  }
}
