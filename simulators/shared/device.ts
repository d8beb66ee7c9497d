import { disk } from './device-disk'

export interface ShellCall {
  name: string
  options: unknown
}

/** What `window.__shell` offers in every simulator. */
export interface DeviceControls<State> {
  /** What the panel has asked of the shell since the page loaded. */
  calls: ShellCall[]
  state(): Promise<State>
  change(patch: Partial<State>): Promise<void>
}

interface Breakable {
  /** The names of the calls that reject. */
  failing: string[]
}

/** A bridge carries JSON only: no shared objects, no undefined members, no dates. */
export const overTheBridge = <Value>(value: Value): Value =>
  value === undefined ? value : JSON.parse(JSON.stringify(value))

/**
 * A simulated device: a state that outlives the page, and the one door through which the panel's calls reach it.
 * A test may leave a patch in `window.__shellPreset`, which a device takes when it is first switched on.
 */
export function createDevice<State extends Breakable>(name: string, initial: State) {
  const state: State = { ...initial, ...(window as { __shellPreset?: Partial<State> }).__shellPreset }
  const calls: ShellCall[] = []
  const watchers = new Set<() => void>()
  let savedText = ''

  async function save() {
    const text = JSON.stringify(state)
    if (text === savedText) return
    savedText = text
    await disk.write(name, JSON.parse(text))
    for (const watcher of watchers) watcher()
  }

  const loaded = disk.read<State>(name).then((kept) => {
    Object.assign(state, kept)
    return save()
  })

  async function change(patch: Partial<State>) {
    await loaded
    Object.assign(state, patch)
    await save()
  }

  return {
    /** Whole once `loaded` has settled. A handler may write to it: `answer` saves afterwards. */
    state,
    loaded,
    change,
    /** Hears of every saved change, the first reading included. */
    watch: (watcher: () => void) => void watchers.add(watcher),

    /** Notes a call of the panel, runs its handler, and answers once what it changed is on the disk. */
    async answer(callName: string, given: unknown, handle: (options: never) => unknown): Promise<unknown> {
      const options = overTheBridge(given ?? {})
      calls.push({ name: callName, options })
      await loaded
      if (state.failing.includes(callName)) throw new Error(`${callName} failed`)
      try {
        return overTheBridge(await handle(options as never))
      } finally {
        await save()
      }
    },

    controls: { calls, change, state: () => loaded.then(() => overTheBridge(state)) } satisfies DeviceControls<State>,
  }
}
