import { existsSync, readFileSync, rmSync, writeFileSync } from 'node:fs'

const ownedHere = new Set<string>()

/**
 * The engine locks a file by a folder beside it, which outlives a killed process and would keep its successor out. So
 * the owner's process id stands there too, and the lock of a dead process is removed. Answers how to give it back.
 */
export function takeOwnership(path: string): () => void {
  const ownerFile = `${path}.owner`
  const owner = existsSync(ownerFile) ? Number(readFileSync(ownerFile, 'utf8')) : 0
  // A dead owner's id may have come back as ours.
  if (owner === process.pid ? ownedHere.has(path) : owner > 0 && isAlive(owner))
    throw new Error(`The data are in use by process ${owner}. If that is another program, remove "${ownerFile}".`)

  rmSync(`${path}.lock`, { recursive: true, force: true })
  writeFileSync(ownerFile, String(process.pid))
  ownedHere.add(path)
  return () => {
    ownedHere.delete(path)
    rmSync(ownerFile, { force: true })
  }
}

function isAlive(processId: number): boolean {
  try {
    process.kill(processId, 0)
    return true
  } catch (error) {
    return (error as NodeJS.ErrnoException).code === 'EPERM'
  }
}
