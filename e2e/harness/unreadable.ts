import type { Page } from 'playwright-core'

/** Lets the handset fail to read entities of a type from its own store. Gives what mends it. */
export async function makeUnreadable(page: Page, entityType: string): Promise<() => Promise<void>> {
  const mend = await page.evaluateHandle(entityType => {
    const { prototype } = Worker
    const { postMessage } = prototype
    prototype.postMessage = function (request, ...transfer: unknown[]) {
      for (const statement of request.statements ?? []) {
        if (/^\s*SELECT/.test(statement.sql) && statement.values.includes(entityType)) statement.sql = 'SELECT lost'
      }
      Reflect.apply(postMessage, this, [request, ...transfer])
    }
    return () => {
      prototype.postMessage = postMessage
    }
  }, entityType)
  return () => mend.evaluate(run => run())
}
