import { spawn } from 'node:child_process'

export interface Finished {
  ok: boolean
  output: string
}

/** Runs a program to its end and keeps what it said. A name without a folder is one of the installed packages' own. */
export function command(program: string, args: string[], env: Record<string, string> = {}): Promise<Finished> {
  return new Promise(resolve => {
    const child = spawn(program.includes('/') ? program : `node_modules/.bin/${program}`, args, {
      env: { ...process.env, ...env },
      stdio: ['ignore', 'pipe', 'pipe'],
    })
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
