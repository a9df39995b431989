import { spawn } from 'node:child_process'
import { setPriority } from 'node:os'

export interface Finished {
  ok: boolean
  output: string
}

/**
 * Runs a program to its end and keeps what it said. A name without a folder is one of the installed packages' own. A
 * priority above 0, up to 19, leaves the processor to others.
 */
export function command(
  program: string,
  args: string[],
  env: Record<string, string> = {},
  priority = 0,
): Promise<Finished> {
  return new Promise(resolve => {
    const child = spawn(program.includes('/') ? program : `node_modules/.bin/${program}`, args, {
      env: { ...process.env, ...env },
      stdio: ['ignore', 'pipe', 'pipe'],
    })
    if (priority > 0 && child.pid) setPriority(child.pid, priority)
    let output = ''
    const keep = (text: Buffer) => {
      output += text
    }
    child.stdout.on('data', keep)
    child.stderr.on('data', keep)
    child.on('error', error => resolve({ ok: false, output: error.message }))
    child.on('close', code => resolve({ ok: code === 0, output }))
  })
}
