/*
 * Tests the desktop bridge against a fake shell made of two parts, a mocked user agent and a
 * stubbed `__TAURI_INTERNALS__` global. `installShell` sets up both and returns the mocks, on
 * which a test scripts answers and reads back calls. The shell's facts are kept outside the
 * bridge, so they are cleared after each test.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { desktopOs, isDesktopApp, setDesktopInfo } from '@/core/app-info'
import { desktopInvoke, loadDesktopInfo, onDesktopEvent } from './desktop-bridge'

afterEach(() => setDesktopInfo(null))

const runIn = (system: string) =>
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(`VorlaDesktop/2.0 (${system})`)

function installShell(system = 'macos') {
  const bridge = { invoke: vi.fn(), transformCallback: vi.fn().mockReturnValue(7), unregisterCallback: vi.fn() }
  runIn(system)
  vi.stubGlobal('__TAURI_INTERNALS__', bridge)
  return bridge
}

test('the name in the user agent and the bridge make the shell only together', async () => {
  runIn('macos')
  expect([isDesktopApp(), desktopOs(), await loadDesktopInfo()]).toEqual([false, 'macos', null])
  await expect(desktopInvoke('get_settings')).rejects.toThrow('not in the desktop app')
  expect(await onDesktopEvent('deep-link', () => {})).not.toThrow()
  // Both parts are present now, yet a system named linux does not count as the desktop app.
  installShell('linux')
  expect(isDesktopApp()).toBe(false)
})

test("the shell's facts are asked for until they have come once", async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const { invoke } = installShell()
  // The first load fails, the second stores the facts and the third is answered from them: three
  // loads, two invokes.
  invoke.mockRejectedValueOnce('busy').mockResolvedValue({ os: 'macos' })
  const answers = [await loadDesktopInfo(), await loadDesktopInfo(), await loadDesktopInfo()]
  expect(answers).toEqual([null, { os: 'macos' }, { os: 'macos' }])
  expect(invoke).toHaveBeenCalledTimes(2)
})

test('a listener hears payloads, and is removed on both sides even when the shell fails', async () => {
  const { invoke, transformCallback, unregisterCallback } = installShell()
  // 41 is the event id that the listen call answers with. Every later invoke rejects, so `stop`
  // meets a failing unlisten and must still release callback 7.
  invoke.mockResolvedValueOnce(41).mockRejectedValue('gone')
  const hear = vi.fn()
  const stop = await onDesktopEvent('caller-id', hear)
  transformCallback.mock.lastCall?.[0]({ payload: { number: '102' } })
  stop()
  expect(hear.mock.calls).toEqual([[{ number: '102' }]])
  expect(invoke.mock.calls).toEqual([
    ['plugin:event|listen', { event: 'caller-id', target: { kind: 'Any' }, handler: 7 }],
    ['plugin:event|unlisten', { event: 'caller-id', eventId: 41 }],
  ])
  expect(unregisterCallback).toHaveBeenCalledWith(7)
})
