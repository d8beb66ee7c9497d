// What the phone shell puts on the window before the page runs, in the form that Capacitor looks for.
import { StatusBar, VorlaApp, VorlaBiometric, VorlaWidgets } from './app-plugins'
import { VorlaAuth } from './auth-plugin'
import { CapacitorSQLite } from './database'
import { addListener, removeListener } from './events'
import { App } from './life-cycle'
import { device } from './phone-state'
import { VorlaPush } from './push-plugin'
import { VorlaUpdater } from './updater-plugin'

const PLUGINS: Record<string, Record<string, (options: never) => unknown>> = {
  App,
  CapacitorSQLite,
  StatusBar,
  VorlaApp,
  VorlaAuth,
  VorlaBiometric,
  VorlaPush,
  VorlaUpdater,
  VorlaWidgets,
}

/**
 * Capacitor learns from these headers which methods exist natively, so a handler added to an
 * object in `PLUGINS` is announced without more work.
 */
const PluginHeaders = Object.entries(PLUGINS).map(([name, methods]) => ({
  name,
  methods: [
    ...[...Object.keys(methods), 'removeListener'].map((method) => ({ name: method, rtype: 'promise' })),
    { name: 'addListener', rtype: 'callback' },
  ],
}))

/** The database takes one call at a time, in the order of asking. */
let databaseQueue: Promise<unknown> = Promise.resolve()

async function nativePromise(plugin: string, method: string, options?: { callbackId?: string }) {
  // Handled before the lookup because no plugin object has this method. The removal is therefore
  // not recorded among the calls, and `failing` cannot make it reject.
  if (method === 'removeListener') return removeListener(options?.callbackId ?? '')
  const handle = PLUGINS[plugin]?.[method]
  if (!handle) throw new Error(`${plugin}.${method} is not implemented`)
  // Kept as a function so that a queued database call is recorded and run only when its turn
  // comes.
  const run = () => device.answer(`${plugin}.${method}`, options, handle)
  if (plugin !== 'CapacitorSQLite') return run()
  const answer = databaseQueue.then(run)
  // The queue's tail swallows a failure so that the next call still runs; the caller gets the
  // rejection through `answer`.
  databaseQueue = answer.catch(() => {})
  return answer
}

const nativeCallback = (plugin: string, _method: string, { eventName }: { eventName: string }, hear: () => void) =>
  addListener(`${plugin}.${eventName}`, hear)

export function installBridge() {
  Object.assign(window, {
    androidBridge: {},
    Capacitor: { isNativePlatform: () => true, PluginHeaders, nativePromise, nativeCallback },
  })
}
