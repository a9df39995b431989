import { type Browser, type BrowserContext, type BrowserContextOptions, chromium } from 'playwright-core'

/** The screen of the handsets that the application is made for. */
const screen = { viewport: { width: 412, height: 915 }, deviceScaleFactor: 2, hasTouch: true, isMobile: true }

export function openBrowser(executablePath: string): Promise<Browser> {
  // The browser's own errands would only knock at a network that tests must not need.
  const args = ['--disable-background-networking', '--disable-component-update', '--disable-sync', '--disable-quic']
  return chromium.launch({ executablePath, args })
}

/** A handset on which the application was never opened. */
export function newHandset(browser: Browser, options: BrowserContextOptions): Promise<BrowserContext> {
  return browser.newContext({ ...screen, locale: 'en-US', ...options })
}
