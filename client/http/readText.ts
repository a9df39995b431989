import { Turns } from '../Turns'

/** The text of an answer. Whoever wants to hear of each piece is called back when it comes. */
export async function readText(response: Response, onPiece?: () => void): Promise<string> {
  // A handset's answers have none. A browser's own `text()` lets the screen stand still until a long one has come.
  const reader = response.body?.getReader()
  if (!reader) return response.text()
  const decoder = new TextDecoder()
  let text = ''
  const turns = new Turns()
  for (;;) {
    const { done, value } = await reader.read()
    if (turns.isOver) await turns.next()
    if (done) return text + decoder.decode()
    onPiece?.()
    text += decoder.decode(value, { stream: true })
  }
}
