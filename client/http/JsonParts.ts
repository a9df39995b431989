/** In characters. Read in a few milliseconds, also on a slow handset. */
const PART_LENGTH = 100_000

/**
 * Reads a JSON text as it comes. The lists of its outermost record are read in parts, so that neither their whole text
 * lies in memory nor everything else waits until it is read.
 */
export class JsonParts {
  /** The text before `waiting`, without the parts that were read. */
  private passed = ''
  private waiting = ''
  private backslashes = ''
  private isInString = false
  private depth = 0
  private list?: unknown[] = undefined
  private readonly lists = new Map<string, unknown[]>()

  add(text: string): void {
    // A run of backslashes is only understood as a whole, so one at the end waits for what follows.
    const all = this.backslashes + text
    let end = all.length
    while (all[end - 1] === '\\') end--
    const piece = all.slice(0, end)
    this.backslashes = all.slice(end)

    /** Where that begins which does not wait yet. */
    let begin = 0
    const take = (at: number) => {
      const taken = this.waiting + piece.slice(begin, at)
      this.waiting = ''
      begin = at
      return taken
    }
    for (let at = 0; at < piece.length; at++) {
      if (this.isInString) {
        at = piece.indexOf('"', at)
        if (at < 0) break
        this.isInString = isEscaped(piece, at)
        continue
      }
      switch (piece[at]) {
        case '"':
          this.isInString = true
          break
        case '[':
        case '{':
          if (++this.depth === 2 && piece[at] === '[') this.beginList(take(at + 1))
          break
        case ']':
        case '}':
          if (--this.depth === 1) this.list = undefined
          break
        case ',':
          if (this.depth === 2 && this.list && this.waiting.length + at - begin > PART_LENGTH) {
            for (const item of JSON.parse(`[${take(at)}]`)) this.list.push(item)
            begin++
          }
      }
    }
    this.waiting = take(piece.length)
  }

  /** The value of the whole text, or nothing for an empty one. Throws as `JSON.parse` does. */
  end(): unknown {
    const text = this.passed + this.waiting + this.backslashes
    if (!text) return undefined
    const value = JSON.parse(text)
    for (const [name, items] of this.lists) if (items.length > 0) value[name] = items.concat(value[name])
    return value
  }

  /** A list without a name lies in another list, and stays in the text. */
  private beginList(before: string): void {
    this.passed += before
    const [, name] = /("(?:[^"\\]|\\.)*")\s*:\s*\[$/.exec(before) ?? []
    if (!name) return
    this.list = []
    this.lists.set(JSON.parse(name), this.list)
  }
}

function isEscaped(text: string, index: number): boolean {
  let first = index
  while (text[first - 1] === '\\') first--
  return (index - first) % 2 === 1
}
