import { type Browser, type BrowserContext, type BrowserContextOptions, chromium } from 'playwright-core'

/** As the handsets are that the application is made for. */
export const handsetScreen = {
  viewport: { width: 412, height: 915 },
  deviceScaleFactor: 2,
  hasTouch: true,
  isMobile: true,
  locale: 'en-US',
}

export function openBrowser(executablePath: string): Promise<Browser> {
  // The browser's own errands would only knock at a network that tests must not need.
  const args = ['--disable-background-networking', '--disable-component-update', '--disable-sync', '--disable-quic']
  return chromium.launch({ executablePath, args })
}

/** A handset on which the application was never opened. */
export function newHandset(browser: Browser, options: BrowserContextOptions): Promise<BrowserContext> {
  return browser.newContext({ ...handsetScreen, ...options })
}
