import { bytes, type ExpoClasses, record, text } from './expoCore'

/** The way from the handset to the server. Whatever address the application was built for, it leads to this one. */
export class Network {
  isOn = true
  /** How many requests it refused that the application has not reported. */
  refusedCount = 0
  onChange = () => {}

  constructor(readonly server: string) {}

  /** As react-native-community/netinfo tells it. */
  get state() {
    const { isOn } = this
    return { type: isOn ? 'wifi' : 'none', isConnected: isOn, isInternetReachable: isOn, details: null }
  }

  turnOn = () => this.turn(true)
  turnOff = () => this.turn(false)

  private turn(isOn: boolean) {
    this.isOn = isOn
    this.onChange()
  }
}

/** The requests that `fetch` sends. */
export function fetchModule({ SharedObject }: ExpoClasses, network: Network) {
  class NativeResponse extends SharedObject {
    // The application adds members of its own, and these must not meet them.
    #received?: Response
    #body?: Promise<Buffer>

    receive(response: Response) {
      this.#received = response
      this.#body = readAll(response)
    }

    get status() {
      return this.#received?.status ?? -1
    }

    get statusText() {
      return this.#received?.statusText ?? ''
    }

    get url() {
      return this.#received?.url ?? ''
    }

    get redirected() {
      return this.#received?.redirected ?? false
    }

    get bodyUsed() {
      return false
    }

    get _rawHeaders() {
      return [...((this.#received?.headers ?? []) as Iterable<[string, string]>)]
    }

    async text() {
      return (await this.#body)?.toString('utf8')
    }

    /** Gives an answer at once that has come whole, and here it always has. */
    async startStreaming() {
      return this.#body
    }

    cancelStreaming() {}

    async arrayBuffer() {
      return new Uint8Array((await this.#body) ?? []).buffer
    }
  }

  class NativeRequest extends SharedObject {
    private readonly cancelled = new AbortController()

    constructor(private readonly response: NativeResponse) {
      super()
    }

    async start(url: unknown, init: unknown, body: unknown) {
      const { method, headers } = record(init) as { method: string; headers: [string, string][] }
      const { pathname, search } = new URL(text(url))
      if (!network.isOn) {
        network.refusedCount++
        throw new Error('Unable to resolve host')
      }
      const response = await fetch(`${network.server}${pathname}${search}`, {
        method,
        headers: Array.from(headers, ([name, value]): [string, string] => [name, value]),
        body: body === null || body === undefined ? undefined : new Uint8Array(bytes(body)),
        signal: this.cancelled.signal,
      })
      this.response.receive(response)
    }

    async cancel() {
      this.cancelled.abort()
    }
  }

  return { ExpoFetchModule: { NativeRequest, NativeResponse } }
}

/** A body that breaks off ends like one that is whole. */
async function readAll(response: Response): Promise<Buffer> {
  const parts: Uint8Array[] = []
  try {
    for await (const part of (response.body ?? []) as AsyncIterable<Uint8Array>) parts.push(part)
  } catch {}
  return Buffer.concat(parts)
}
