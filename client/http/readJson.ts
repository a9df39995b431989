import { Turns } from '../Turns'
import { JsonParts } from './JsonParts'

/** In characters. */
const PIECE_LENGTH = 100_000

/**
 * What the answer's text says, or nothing when it is empty. What is no JSON was not written by the server but by something
 * on the way, and counts as no answer. Whoever wants to hear of each piece is called back when it comes.
 */
export async function readJson(response: Response, onPiece?: () => void): Promise<unknown> {
  const parts = new JsonParts()
  const turns = new Turns()
  for await (const piece of piecesOf(response)) {
    if (turns.isOver) await turns.next()
    onPiece?.()
    parts.add(piece)
  }
  if (turns.isOver) await turns.next()
  return withoutNulls(parts.end())
}

async function* piecesOf(response: Response): AsyncGenerator<string, void> {
  const reader = response.body?.getReader()
  if (!reader) {
    // A handset's answers come as a whole.
    const text = await response.text()
    for (let start = 0; start < text.length; start += PIECE_LENGTH) yield text.slice(start, start + PIECE_LENGTH)
    return
  }
  const decoder = new TextDecoder()
  for (;;) {
    const { done, value } = await reader.read()
    yield decoder.decode(value, { stream: !done })
    if (done) return
  }
}

/**
 * A field that is null has no value, and is left out. Not by the parser's own callback, which makes it several times
 * slower.
 */
function withoutNulls(value: unknown): unknown {
  if (value === null) return undefined
  if (Array.isArray(value)) return value.map(withoutNulls)
  if (typeof value !== 'object') return value
  const filled = Object.entries(value).filter(([, inner]) => inner !== null)
  return Object.fromEntries(filled.map(([key, inner]) => [key, withoutNulls(inner)]))
}
