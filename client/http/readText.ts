import { sleep } from '@/domain/kernel'

/** After so long the screen has a turn, or it would not answer a tap until the end of a long answer. */
const TURN_MS = 30

/** The text of an answer. Whoever wants to hear of each piece is called back when it comes. */
export async function readText(response: Response, onPiece?: () => void): Promise<string> {
  // A handset's answers have none. A browser's own `text()` lets the screen stand still until a long one has come.
  const reader = response.body?.getReader()
  if (!reader) return response.text()
  const decoder = new TextDecoder()
  let text = ''
  let turnBegan = performance.now()
  for (;;) {
    const { done, value } = await reader.read()
    if (performance.now() - turnBegan > TURN_MS) {
      await sleep(0)
      turnBegan = performance.now()
    }
    if (done) return text + decoder.decode()
    onPiece?.()
    text += decoder.decode(value, { stream: true })
  }
}
