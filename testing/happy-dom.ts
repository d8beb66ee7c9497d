/*
 * Builds a happy-dom window from the bundled library and copies its properties onto the test's
 * global object; teardown takes them off again.
 */
import { createRequire } from 'node:module'
import { resolve } from 'node:path'
import type { GlobalWindow } from 'happy-dom'
import { type Environment, populateGlobal } from 'vitest/runtime'

export const HAPPY_DOM = resolve('.cache/happy-dom.cjs')

/**
 * Node has globals under these names too, so they are asked for by name, or Node's would stay in
 * place.
 */
const BROWSERS_OWN = [
  ...['Request', 'Response', 'Headers', 'FormData', 'fetch', 'URL', 'URLSearchParams'],
  ...['AbortController', 'AbortSignal', 'MessagePort'],
]

/** Vitest's own happy-dom environment, except that the library comes from the file of `bundle-happy-dom.ts`. */
export default {
  name: 'happy-dom',
  viteEnvironment: 'client',
  setup(global) {
    const library: { GlobalWindow: typeof GlobalWindow } = createRequire(import.meta.url)(HAPPY_DOM)
    const window = new library.GlobalWindow({
      console: global.console,
      url: 'http://localhost:3000',
      settings: { disableErrorCapturing: true },
    })
    const { keys, originals } = populateGlobal(global, window, { bindFunctions: true, additionalKeys: BROWSERS_OWN })
    return {
      async teardown() {
        await window.happyDOM.abort()
        window.close()
        // The deletions come first: run the other way round, they would remove the values just put
        // back.
        for (const key of keys) delete global[key]
        for (const [key, value] of originals) global[key] = value
      },
    }
  },
} satisfies Environment
