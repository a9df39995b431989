/*
 * Lists the entries that the side menu can show, each with its route, the key of its text and a
 * way to draw its icon.
 */
import type { ReactElement } from 'react'
import { ROUTES } from '@/app/core/routes'
import type { TextKey } from '@/app/core/texts'
import { Glyph, type GlyphName } from '@/app/core/theme'
import { WifiIcon } from '@/app/kit/icons'

/** Screens that open without parameters, so that they can be offered anywhere. */
type MenuRoute = (typeof ROUTES)['SETTINGS' | 'FARMERS' | 'BARRELS_OFFSITE' | 'SCAN_GRN' | 'NFC_INSPECT' | 'NFC_TAGS']

/**
 * Holds a text key and an icon function rather than finished values, because the list is built
 * once at module load, while the text and the theme's colour are only settled at render.
 */
type MenuEntry = { route: MenuRoute; text: TextKey; icon: (color: string) => ReactElement }

/**
 * Takes the name now and the colour later, which fits the icon field.
 */
const glyph = (name: GlyphName) => (color: string) => <Glyph name={name} size={24} color={color} />

/**
 * The menu shows them in this order and uses the route as React key, so a route may appear only
 * once.
 */
export const menuItems: readonly MenuEntry[] = [
  { route: ROUTES.SETTINGS, text: 'general.sideMenu.settings', icon: glyph('cog-outline') },
  { route: ROUTES.FARMERS, text: 'general.sideMenu.farmers', icon: glyph('account-multiple-outline') },
  { route: ROUTES.BARRELS_OFFSITE, text: 'general.sideMenu.barrelsOffSite', icon: glyph('barrel-outline') },
  { route: ROUTES.SCAN_GRN, text: 'general.sideMenu.scanGrn', icon: glyph('qrcode-scan') },
  { route: ROUTES.NFC_INSPECT, text: 'general.sideMenu.inspectNfc', icon: glyph('nfc-search-variant') },
  { route: ROUTES.NFC_TAGS, text: 'general.sideMenu.manageNfcTags', icon: color => <WifiIcon color={color} /> },
]
