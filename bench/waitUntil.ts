import type { Page } from 'playwright-core'

export interface Waited {
  ms: number
  /** For how long the page answered nothing at the worst, until a moment after the end. */
  blockMs: number
}

type From = 'start' | 'input' | 'input, with the server'

/**
 * From the finger on the screen or the key until the text is drawn, without the way of the test to the page. What the
 * screen synchronises first counts only when it is asked for: how long the server takes depends on the line.
 */
export async function waitUntil(page: Page, text: string, act: () => Promise<unknown>, from: From = 'input') {
  const waited = page.evaluate(waitHere, [text, from] as const)
  await act()
  return waited
}

/** From the last answer of the server until the text is drawn, as the application starts. */
export async function waitAfterStart(page: Page, text: string): Promise<Waited> {
  await page.reload({ waitUntil: 'commit' })
  return page.evaluate(waitHere, [text, 'start'] as const)
}

/** Runs in the page. What can be pressed has the text, and not only a title. */
function waitHere([text, from]: readonly [string, From]): Promise<Waited> {
  let startedAt = from === 'start' ? 0 : Number.NaN
  const start = () => {
    startedAt = performance.now()
  }
  if (from !== 'start')
    for (const type of ['click', 'input']) document.addEventListener(type, start, { capture: true, once: true })
  const blocks: PerformanceEntry[] = []
  const blockObserver = new PerformanceObserver(list => blocks.push(...list.getEntries()))
  blockObserver.observe({ type: 'longtask', buffered: true })

  return new Promise((resolve, reject) => {
    setTimeout(() => reject(new Error(`Nobody saw "${text}"`)), 240_000)
    const finish = (endedAt: number) => {
      blockObserver.disconnect()
      const answers = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
      const synchronisations = answers.filter(
        ({ name, responseEnd }) => name.endsWith('/sync') && responseEnd < endedAt,
      )
      if (from !== 'input, with the server')
        startedAt = Math.max(startedAt, ...synchronisations.map(({ responseEnd }) => responseEnd))
      const own = blocks.filter(({ startTime, duration }) => startTime + duration > startedAt)
      resolve({ ms: endedAt - startedAt, blockMs: Math.max(0, ...own.map(({ duration }) => duration)) })
    }
    const observer = new MutationObserver(() => {
      const pressable = document.querySelectorAll('[role=button], [role=checkbox]')
      if (Number.isNaN(startedAt) || ![...pressable].some(row => row.textContent?.includes(text))) return
      observer.disconnect()
      requestAnimationFrame(() => {
        const endedAt = performance.now()
        setTimeout(() => finish(endedAt), 300)
      })
    })
    observer.observe(document, { subtree: true, childList: true, characterData: true })
  })
}
