/** How many milliseconds the engine alone takes for the texts in one commit, and for a commit of one. */
export function runBareEngine(texts: string[]): Promise<{ together: number; commit: number }> {
  const worker = new Worker(new URL('./clientBareEngine.ts', import.meta.url))
  return new Promise((resolve, reject) => {
    worker.addEventListener('message', ({ data }) => resolve(data))
    worker.addEventListener('error', reject)
    worker.postMessage(texts)
  })
}
