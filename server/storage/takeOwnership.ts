import { existsSync, readFileSync, rmSync, writeFileSync } from 'node:fs'

export interface Ownership {
  /** Lets whoever comes later hear where the owner is found. */
  announce(address: string): void
  release(): void
}

const ownedHere = new Set<string>()

/**
 * The engine locks a file by a folder beside it, which outlives a killed process and would keep its successor out. So
 * the owner's process id stands there too, and the lock of a dead process is removed.
 */
export function takeOwnership(path: string): Ownership {
  const ownerFile = `${path}.owner`
  const [processId, address] = existsSync(ownerFile) ? readFileSync(ownerFile, 'utf8').split(' ') : []
  const owner = Number(processId ?? 0)
  // A dead owner's id may have come back as ours.
  if (owner === process.pid ? ownedHere.has(path) : owner > 0 && isAlive(owner))
    throw new Error(
      `Tapro is running already${address ? ` at ${address}` : ''}. If process ${owner} is another program, remove "${ownerFile}".`,
    )

  rmSync(`${path}.lock`, { recursive: true, force: true })
  writeFileSync(ownerFile, String(process.pid))
  ownedHere.add(path)
  return {
    announce: address => writeFileSync(ownerFile, `${process.pid} ${address}`),
    release() {
      ownedHere.delete(path)
      rmSync(ownerFile, { force: true })
    },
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
