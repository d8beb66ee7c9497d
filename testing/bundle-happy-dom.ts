import { renameSync } from 'node:fs'
import { join } from 'node:path'
import { build } from 'vite'
import { HAPPY_DOM } from './happy-dom'

/** Each test file loads happy-dom anew, which takes a quarter of the time from one file in place of its 600. */
export default async function bundleHappyDom() {
  const fileName = `happy-dom-${process.pid}.cjs`
  await build({
    configFile: false,
    publicDir: false,
    logLevel: 'warn',
    ssr: { noExternal: true },
    build: {
      ssr: 'node_modules/happy-dom/lib/index.js',
      outDir: '.cache',
      emptyOutDir: false,
      // Test output names elements by their classes.
      rolldownOptions: { output: { format: 'cjs', entryFileNames: fileName, keepNames: true, codeSplitting: false } },
    },
  })
  // Whole at once, since another run may be reading it.
  renameSync(join('.cache', fileName), HAPPY_DOM)
}
