import type { Page } from 'playwright-core'

/** Lets the handset's databases refuse every statement with this text in it. Gives the function that mends them. */
export async function breakStore(page: Page, text: string): Promise<() => Promise<void>> {
  const mend = await page.evaluateHandle(text => {
    type Request = { statements?: { sql: string }[] }
    const { postMessage } = Worker.prototype
    Worker.prototype.postMessage = function (request: Request) {
      const statements = request.statements?.map(statement =>
        statement.sql.includes(text) ? { ...statement, sql: 'SELECT * FROM broken' } : statement,
      )
      postMessage.call(this, { ...request, statements })
    }
    return () => {
      Worker.prototype.postMessage = postMessage
    }
  }, text)
  return () => mend.evaluate(restore => restore())
}
