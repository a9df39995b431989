import './sharpPictures'
import { THEME_TYPE, ThemeArea } from '@/app/core/theme'
import type { AppProps } from './App'
import { FirstVisit } from './FirstVisit'
import { Later, type LaterPart } from './Later'

const application: LaterPart<AppProps> = { load: async () => (await import('./App')).App }
/** Every piece of the kit, at an address that nothing links to. */
const gallery: LaterPart = { load: async () => (await import('./gallery/Gallery')).Gallery }
/**
 * On a computer the application runs in a phone of its real size, with a panel for what happens around a handset. The
 * phone is a window of its own, so everything in it measures as it would on a handset.
 */
const phoneAndPanel: LaterPart = { load: async () => (await import('./handset/PhoneAndPanel')).PhoneAndPanel }

/** On a phone the application has the screen for itself, also when the phone lies sideways. */
const isOnPhone = () =>
  Math.min(innerWidth, screen.width, screen.height) < 600 && matchMedia('(pointer: coarse)').matches

const choosePart = (): LaterPart => {
  if (location.pathname === '/kit') return gallery
  return window === window.top && !isOnPhone() ? phoneAndPanel : application
}

const part = choosePart()
/** Whoever worked here before has a session to go back to, or databases to be asked about. */
const isFirstVisit = part === application && localStorage.length === 0

/** Fetches and draws what this window is for. */
export const Start = () =>
  isFirstVisit ? (
    <FirstVisit application={application} />
  ) : (
    <ThemeArea type={THEME_TYPE.FACILITY}>
      <Later part={part} />
    </ThemeArea>
  )
