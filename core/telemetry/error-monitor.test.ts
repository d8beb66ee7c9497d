/*
 * Checks what an error report sends, by replacing `fetch` and importing the monitor anew for each
 * DSN.
 */
import { afterEach, expect, test, vi } from 'vitest'

async function reportInBuildWith(dsn: string) {
  const send = vi.fn(async (_address: string, _init: RequestInit) => new Response())
  vi.stubGlobal('fetch', send)
  vi.stubEnv('VITE_ERROR_MONITOR_DSN', dsn)
  // Drops the cached modules, so the import below picks up the DSN stubbed above and starts with
  // no monitor left from an earlier call.
  vi.resetModules()
  const { captureException } = await import('./error-monitor')
  captureException(new Error('the printer jammed'), { tags: { status_code: 502 } })
  // `captureException` returns before the monitor's code has loaded, so looking at `send` any
  // earlier would prove nothing.
  await vi.dynamicImportSettled()
  return send
}

afterEach(() => void vi.unstubAllEnvs())

test('a build without a monitor sends nothing', async () => {
  expect(await reportInBuildWith('')).not.toHaveBeenCalled()
})

test('a report carries the error and its tags, but not the page’s address', async () => {
  window.history.replaceState(null, '', '/customers?phoneNumber=09121234567')
  const send = await reportInBuildWith('https://key@monitor.example/1')
  await vi.waitFor(() => expect(send).toHaveBeenCalled())
  const report = send.mock.calls.map(([, { body }]) => body).join()
  expect(report).toContain('the printer jammed')
  expect(report).toContain('"status_code":502')
  expect(report).not.toContain('09121234567')
})
