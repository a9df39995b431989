import { existsSync, readdirSync, statSync } from 'node:fs'

/** The files under these folders, in a fixed order; a root may be a file itself. */
export function sourceFiles(...roots: string[]): string[] {
  return roots.filter(existsSync).flatMap(root => {
    if (statSync(root).isFile()) return [root]
    const entries = readdirSync(root, { recursive: true, withFileTypes: true })
    return entries
      .filter(entry => entry.isFile())
      .map(entry => `${entry.parentPath}/${entry.name}`)
      .sort()
  })
}
