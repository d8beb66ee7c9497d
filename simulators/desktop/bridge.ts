// What the desktop shell puts on the window before the page runs.
import { COMMANDS } from './commands'
import { device, FIRST_VERSION } from './computer-state'
import { EVENT_COMMANDS, transformCallback, unregisterCallback } from './events'

/**
 * `never` lets handlers with different argument types share one record; `invoke` passes the
 * arguments on unchecked.
 */
const HANDLERS: Record<string, (args: never) => unknown> = { ...COMMANDS, ...EVENT_COMMANDS }

async function invoke(command: string, args: unknown) {
  const handle = HANDLERS[command]
  if (!handle) throw new Error(`${command} is not implemented`)
  // A handler that returns nothing answers `null`, while `false` and `0` pass through as they are.
  return (await device.answer(command, args, handle)) ?? null
}

export function installBridge() {
  const userAgent = `${navigator.userAgent} VorlaDesktop/${FIRST_VERSION} (windows)`
  // `navigator.userAgent` has no setter, so a plain assignment would not change it.
  Object.defineProperty(navigator, 'userAgent', { value: userAgent })
  Object.assign(window, { __TAURI_INTERNALS__: { invoke, transformCallback, unregisterCallback } })
}
