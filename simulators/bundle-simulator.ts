import { join } from 'node:path'
import { build, type Rolldown } from 'vite'

export const SHELLS = ['phone', 'desktop'] as const
export type Shell = (typeof SHELLS)[number]

const root = join(import.meta.dirname, '..')

/** One classic script without imports: the same text is a test's init script and the server's first head script. */
export async function bundleSimulator(shell: Shell): Promise<string> {
  const [{ output }] = (await build({
    root,
    configFile: false,
    publicDir: false,
    logLevel: 'error',
    resolve: { alias: { '@': root } },
    build: { write: false, lib: { entry: `simulators/${shell}/main.ts`, formats: ['iife'], name: 'simulator' } },
  })) as [Rolldown.RolldownOutput]
  // Init scripts also run in blank pages and in frames, such as the public page's preview; a shell's bridge does not.
  return `if (window === top && location.protocol === 'http:') {${output[0].code}\n}`
}
