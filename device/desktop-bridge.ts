/*
 * Talks to the desktop shell through an object that the shell puts on `window`, looked up anew at
 * each call. Without it `desktopInvoke` rejects, while `onDesktopEvent` hands back a stop function
 * that does nothing. `loadDesktopInfo` asks through `desktopInvoke` and keeps the answer with
 * `setDesktopInfo`.
 */
import { type DesktopInfo, desktopInfo, isDesktopApp, setDesktopInfo } from '@/core/app-info'
import type { DesktopCommands, DesktopEvents } from './desktop-commands'

interface Bridge {
  invoke(command: string, args: object): Promise<unknown>
  transformCallback(callback: (event?: { payload?: unknown }) => void): number
  unregisterCallback?(id: number): void
}

const bridgeOf = () => (window as { __TAURI_INTERNALS__?: Bridge }).__TAURI_INTERNALS__

export async function desktopInvoke<Command extends keyof DesktopCommands>(
  command: Command,
  ...[args]: Parameters<DesktopCommands[Command]>
) {
  const bridge = bridgeOf()
  if (!bridge) throw new Error('not in the desktop app')
  return (await bridge.invoke(command, args ?? {})) as ReturnType<DesktopCommands[Command]>
}

/** Resolves to the function that stops listening. */
export async function onDesktopEvent<Event extends keyof DesktopEvents>(
  event: Event,
  handler: (payload: DesktopEvents[Event] | undefined) => void,
): Promise<() => void> {
  const bridge = bridgeOf()
  if (!bridge) return () => {}
  // The shell gets this number in place of the function, and stopping needs it again.
  const callbackId = bridge.transformCallback((told) => handler(told?.payload as DesktopEvents[Event] | undefined))
  const eventId = await bridge.invoke('plugin:event|listen', { event, target: { kind: 'Any' }, handler: callbackId })
  return () => {
    // The unlisten is not awaited and its rejection is swallowed, so the callback below is
    // released even when the shell fails.
    bridge.invoke('plugin:event|unlisten', { event, eventId }).catch(() => {})
    bridge.unregisterCallback?.(callbackId)
  }
}

/** Asks the shell once; a failed read gives null and is tried again by the next call. */
export async function loadDesktopInfo(): Promise<DesktopInfo | null> {
  if (!isDesktopApp()) return null
  try {
    // Facts already stored skip the request; a failure stores nothing, which lets the next call
    // ask again.
    if (!desktopInfo()) setDesktopInfo(await desktopInvoke('app_info'))
  } catch (error) {
    console.warn('[desktop] app_info failed', error)
  }
  return desktopInfo()
}
