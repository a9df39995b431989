import { worldState } from './worldState'

const createSimulatedNetwork = () => {
  const isOn = worldState('network', true)

  // The files of the page come out of its own store without a network too. What the server answers does not.
  const ownFetch = globalThis.fetch
  globalThis.fetch = async (resource, options) => {
    const address = resource instanceof Request ? resource.url : String(resource)
    if (!isOn.get() && address.includes('/api/')) throw new TypeError('Failed to fetch')
    return ownFetch(resource, options)
  }

  return {
    current: isOn.get,
    subscribe: isOn.subscribe,
    turnOn: () => isOn.set(true),
    turnOff: () => isOn.set(false),
  }
}

export const simulatedNetwork = createSimulatedNetwork()
