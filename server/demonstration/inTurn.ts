/** Gives the list's items one after another, and begins again when all had their turn. */
export function inTurn<T>(list: readonly T[]): () => T {
  let turn = 0
  return () => list[turn++ % list.length] as T
}
