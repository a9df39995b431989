// Keeps the whole application on the device, so that it starts without a network. `files` stands above, put there by
// the build: the address of every file with a fingerprint of its content.

// The fingerprint is part of the key: an update fetches only what has changed, goes on where a bad line broke it off,
// and leaves the files of the version in use alone.
const stored = caches.open('application')
const keyOf = (address, version) => `${address}?${version[address]}`

// The browser puts a new worker to work only after the last window has closed, and a window that is loaded again never
// closes. So the versions are records in the store, and the worker that is at work can hand out a newer one.
const newest = '/newest-version'
const inUse = '/version-in-use'

self.addEventListener('install', event => event.waitUntil(storeFiles()))
self.addEventListener('activate', event => event.waitUntil(dropOldFiles()))
self.addEventListener('fetch', event => {
  const { destination, isReloadNavigation, method, mode, url } = event.request
  const { origin, pathname } = new URL(url)
  if (method !== 'GET' || origin !== location.origin || /^\/(api|control)\//.test(pathname)) return
  if (mode !== 'navigate') event.respondWith(answer(event.request, pathname))
  else event.respondWith(startPage(event.request, destination === 'document', isReloadNavigation))
})

async function storeFiles() {
  const cache = await stored
  await Promise.all(
    Object.keys(files).map(async address => {
      if (await cache.match(keyOf(address, files))) return
      const response = await fetch(address, { cache: 'no-cache' })
      if (!response.ok) throw new Error(`${address} answered ${response.status}`)
      await cache.put(keyOf(address, files), response)
    }),
  )
  await cache.put(newest, Response.json(files))
}

async function dropOldFiles() {
  const cache = await stored
  const current = new Set([newest, ...Object.keys(files).map(address => keyOf(address, files))])
  for (const { url } of await cache.keys()) if (!current.has(url.slice(location.origin.length))) await cache.delete(url)
}

async function answer(request, address) {
  const cache = await stored
  const version = (await (await cache.match(inUse))?.json()) ?? files
  return (await cache.match(keyOf(address, version))) ?? fetch(request)
}

/** Every address of a screen gets the page, and the only window gets the newest one: nobody is in the middle of work. */
async function startPage(request, isWindow, isReload) {
  const windows = await self.clients.matchAll({ includeUncontrolled: true })
  const open = windows.filter(({ frameType }) => frameType === 'top-level').length
  if (isWindow && open <= (isReload ? 1 : 0)) {
    const cache = await stored
    const version = await cache.match(newest)
    if (version) await cache.put(inUse, version)
  }
  return answer(request, '/index.html')
}
