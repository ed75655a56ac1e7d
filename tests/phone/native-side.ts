/*
 * A phone's own side of the bridge, as strict as a real one. It runs in the page, before the app and without
 * anything from outside: what it needs is inside.
 */
export interface PlayedPhone {
  platform: 'ios' | 'android'
  /** The address that started the app. */
  launchUrl?: string
  /** What belongs to the service: Android gives such addresses back to the app. */
  ownDomain: string
}

declare global {
  interface Window {
    /** What the played phone was asked for, and what can happen to it. */
    native: {
      inBrowser: string[]
      launched: string[]
      /** Calls that a real phone would have dropped without a word. */
      dropped: string[]
      /** What the member chooses from the album: the file, and the small JPEG that the phone makes of it. */
      photo: { webPath: string; thumbnail?: string }
      tell(plugin: string, event: string, data?: object): void
    }
  }
}

/**
 * Leaves three things on the page for the bridge script that openOnPhone adds after it:
 * window.native, the platform's message channel and a Capacitor object with the plugin headers. A
 * call then comes in through receive, finds its function in answers, and goes back through reply.
 */
export function playPhone({ platform, launchUrl, ownDomain }: PlayedPhone) {
  interface Call {
    callbackId: string
    pluginId: string
    methodName: string
    options: Record<string, unknown>
  }
  interface Options {
    url: string
    method: string
    headers: Record<string, string>
    data?: unknown
  }
  const page = window as unknown as {
    Capacitor: Record<string, unknown> & { fromNative(result: object): void }
    androidBridge?: { postMessage(text: string): void; onmessage?(event: { data: string }): void }
    webkit?: unknown
  }
  // Callback ids by plugin and event, such as "App.appUrlOpen", in the order in which they were
  // added.
  const listeners = new Map<string, string[]>()
  const native: Window['native'] = {
    inBrowser: [],
    launched: [],
    dropped: [],
    photo: { webPath: '' },
    // An event that nobody listens to yet is lost, as nothing is queued. The same callback id is
    // answered anew for each event, hence save.
    tell(plugin, event, data = {}) {
      for (const callbackId of listeners.get(`${plugin}.${event}`) ?? [])
        reply({ callbackId, success: true, data, save: true })
    },
  }
  window.native = native

  // Android's bridge takes text, the one on iOS an object. The round trip through JSON leaves out
  // undefined there too: a launch without an address arrives without data on both.
  function reply(result: object) {
    if (platform === 'android') page.androidBridge!.onmessage!({ data: JSON.stringify(result) })
    else page.Capacitor.fromNative(JSON.parse(JSON.stringify(result)) as object)
  }

  /** iOS reads JSON into dictionaries, which have no order. */
  function shuffled(value: unknown): unknown {
    if (Array.isArray(value)) return value.map(shuffled)
    if (platform === 'android' || !value || typeof value !== 'object') return value
    // Descending by name, so that a, b, c always arrives as c, b, a, and code that counts on the
    // order fails in each run. Names that are whole numbers still come first and ascending, by the
    // rules of the language.
    const sorted = Object.entries(value).sort(([one], [other]) => other.localeCompare(one))
    return Object.fromEntries(sorted.map(([name, inner]) => [name, shuffled(inner)]))
  }

  async function request({ url, method, headers, data }: Options) {
    const hasBody = data !== undefined && data !== null
    if (method === 'GET' || method === 'HEAD') {
      // receive turns this into a failed reply. Null counts as no body, but an empty string, 0 or
      // false is one.
      if (hasBody && platform === 'ios') throw new Error('resource exceeds maximum size')
    }
    // fetch refuses a GET with a body, so on Android the body is left out and the request still
    // goes.
    const body = hasBody && method !== 'GET' ? JSON.stringify(data) : undefined
    // A status like 400 doesn't throw: the call succeeds and carries the status. Only a request
    // that gets no answer rejects.
    const answer = await fetch(url, { method, headers, body })
    const type = answer.headers.get('content-type') ?? ''
    const text = await answer.text()
    const read = () => {
      // Android only strips the outer quotes and decodes nothing: "a\"b" keeps its backslash
      // there, while iOS parses it.
      const quoted = /^"(.*)"$/.exec(text.trim())
      if (platform === 'android' && quoted) return quoted[1]
      try {
        return shuffled(JSON.parse(text))
      } catch {
        // The status stays as it was, so on iOS a broken answer shows only by this sentence in
        // place of the data.
        return platform === 'ios' ? 'The data couldn’t be read because it isn’t in the correct format.' : text
      }
    }
    return {
      status: answer.status,
      headers: { 'Content-Type': type },
      data: type.includes('application/json') && text ? read() : text,
    }
  }

  // The keys also make the plugin headers below: a method added here is announced to the app as
  // well.
  const answers: Record<string, (options: Options) => unknown> = {
    'CapacitorHttp.request': request,
    'App.getInfo': () => ({ version: '2.3.0', name: 'Lumora', id: 'app', build: '1' }),
    'App.getLaunchUrl': () => (launchUrl ? { url: launchUrl } : undefined),
    'App.exitApp': () => ({}),
    'AppLauncher.openUrl': ({ url }) => {
      if (platform === 'android' && new URL(url).hostname.endsWith(ownDomain))
        native.tell('App', 'appUrlOpen', { url })
      else native.launched.push(url)
      return { completed: true }
    },
    'Browser.open': ({ url }) => void native.inBrowser.push(url),
    'Ping.ping': () => ({ results: [] }),
    'Shortcuts.isSupported': () => ({ supported: true }),
    'Shortcuts.set': () => ({}),
    'Shortcuts.launchIntent': () => ({}),
    'Clipboard.read': () => ({ value: '' }),
    'Clipboard.write': () => ({}),
    'Camera.chooseFromGallery': () => ({ results: [{ type: 0, saved: false, ...native.photo }] }),
  }

  function receive(call: Call) {
    const { callbackId, pluginId, methodName, options } = call
    // Registering gets no reply of its own; the id is first answered when tell sends the event.
    if (methodName === 'addListener') {
      const key = `${pluginId}.${String(options.eventName)}`
      listeners.set(key, [...(listeners.get(key) ?? []), callbackId])
      return
    }
    const answer = answers[`${pluginId}.${methodName}`]
    const missing = { code: 'UNIMPLEMENTED', message: `${pluginId}.${methodName}` }
    // Put off, so that no reply arrives while the caller is still inside postMessage.
    if (!answer) return void setTimeout(() => reply({ callbackId, success: false, error: missing }))
    // Starting from a promise turns an error thrown at once, such as by new URL, into a failed
    // reply like any later one.
    Promise.resolve()
      .then(() => answer(options as unknown as Options))
      .then(
        (data) => reply({ callbackId, success: true, data }),
        (cause: Error) => reply({ callbackId, success: false, error: { message: cause.message } }),
      )
  }

  if (platform === 'android')
    page.androidBridge = { postMessage: (text) => receive(JSON.parse(text) as Call) }
  else
    page.webkit = {
      messageHandlers: {
        bridge: {
          postMessage(message: Call) {
            try {
              // Throws on what can't be copied, such as a function or a proxy among the options.
              // The call is then noted in dropped, and the caller gets the error.
              receive(structuredClone(message))
            } catch (cause) {
              native.dropped.push(`${message.pluginId}.${message.methodName}`)
              throw cause
            }
          },
        },
      },
    }

  const plugins = new Map<string, string[]>()
  for (const key of Object.keys(answers)) {
    const [plugin, method] = key.split('.') as [string, string]
    plugins.set(plugin, [...(plugins.get(plugin) ?? []), method])
  }
  // Announced with nothing but the two listener methods, so that the app finds the plugin and can
  // wait for its events.
  for (const plugin of ['Push', 'SocialSignIn', 'Scanner', 'Share', 'ClipboardPatterns'])
    plugins.set(plugin, [])
  const PluginHeaders = [...plugins].map(([name, methods]) => ({
    name,
    methods: [
      ...methods.map((method) => ({ name: method, rtype: 'promise' })),
      { name: 'addListener', rtype: 'callback' },
      { name: 'removeListener', rtype: 'promise' },
    ],
  }))
  // fromNative is still missing here, which the cast hides; reply needs it on iOS, so nothing may
  // be sent before the bridge script has run.
  page.Capacitor = {
    Plugins: Object.fromEntries([...plugins.keys()].map((name) => [name, {}])),
    PluginHeaders,
  } as never
}
