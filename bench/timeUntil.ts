import type { Page } from 'playwright-core'

/** From the finger on the screen or the key until the text is drawn, without the way of the test to the page. */
export async function timeUntil(page: Page, text: string, act: () => Promise<void>): Promise<number> {
  const time = page.evaluate(
    text =>
      new Promise<number>(resolve => {
        let startedAt = Number.NaN
        const start = () => {
          startedAt = performance.now()
        }
        for (const type of ['click', 'input']) document.addEventListener(type, start, { capture: true, once: true })
        const observer = new MutationObserver(() => {
          const isShown = [...document.querySelectorAll('[role=button]')].some(row => row.textContent?.includes(text))
          if (!isShown || Number.isNaN(startedAt)) return
          observer.disconnect()
          requestAnimationFrame(() => resolve(performance.now() - startedAt))
        })
        observer.observe(document.body, { subtree: true, childList: true, characterData: true })
      }),
    text,
  )
  await act()
  return time
}
