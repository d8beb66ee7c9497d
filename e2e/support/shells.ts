import type { Page } from 'playwright-core'
import { bundleSimulator, type Shell } from '@/simulators/bundle-simulator'
import type { ComputerState } from '@/simulators/desktop/computer-state'
import type { DesktopShell } from '@/simulators/desktop/main'
import type { PhoneShell } from '@/simulators/phone/main'
import type { PhoneState } from '@/simulators/phone/phone-state'
import type { DeviceControls } from '@/simulators/shared/device'
import { ANDROID } from './browser'
import type { setUpPanel, Visit } from './panel'

type Panel = ReturnType<typeof setUpPanel>

/** The functions of `window.__shell`, called from the test. */
type Remote<Controls> = {
  [Name in keyof Controls]: Controls[Name] extends (...values: infer Values) => infer Answer
    ? (...values: Values) => Promise<Awaited<Answer>>
    : never
}

const scripts = new Map<Shell, Promise<string>>()

function scriptOf(shell: Shell) {
  const script = scripts.get(shell) ?? bundleSimulator(shell)
  scripts.set(shell, script)
  return script
}

function remoteOf<Controls>(page: Page) {
  const call = (name: string | symbol, values: unknown[]) =>
    page.evaluate(`__shell.${String(name)}(...${JSON.stringify(values)})`)
  return new Proxy({} as Remote<Controls>, {
    get:
      (_, name) =>
      (...values: unknown[]) =>
        call(name, values),
  })
}

/** Opens the panel inside a simulated shell. `preset` is how the device differs from a new one. */
export async function openInShell<Controls extends DeviceControls<State>, State>(
  panel: Panel,
  shell: Shell,
  address: string,
  { preset, ...visit }: Visit & { preset?: Partial<State> } = {},
) {
  const page = await panel.newTab(visit)
  // After the tab's own init scripts, whose `navigator.onLine` the simulator replaces.
  await page.context().addInitScript(`window.__shellPreset = ${JSON.stringify(preset)}\n${await scriptOf(shell)}`)
  await page.goto(address)
  return {
    page,
    shell: remoteOf<Controls>(page),
    /** The options of each call of this name since the page loaded. */
    callsOf: (name: string) =>
      page.evaluate<unknown[]>(`__shell.calls.filter((call) => call.name === '${name}').map((call) => call.options)`),
  }
}

/**
 * `const { page, shell } = await openOnPhone(panel, '/calendar')`, then `await shell.setFlightMode(true)`.
 * Notifications are refused unless the preset says otherwise: their ask would open some seconds after a reload.
 */
export function openOnPhone(panel: Panel, address: string, visit: Visit & { preset?: Partial<PhoneState> } = {}) {
  const preset: Partial<PhoneState> = { pushPermission: 'denied', ...visit.preset }
  return openInShell<PhoneShell, PhoneState>(panel, 'phone', address, { ...ANDROID, ...visit, preset })
}

/** Resolves once the panel listens to the shell, which keeps no event for later. */
export async function openOnDesktop(
  panel: Panel,
  address: string,
  visit: Visit & { preset?: Partial<ComputerState> } = {},
) {
  const desktop = await openInShell<DesktopShell, ComputerState>(panel, 'desktop', address, visit)
  await desktop.page.waitForFunction("__shell.isHeard('caller-id')")
  return desktop
}
