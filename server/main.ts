/*
 * Starts the demo with the panel from the folder named as first argument, or `dist`, and closes it
 * on SIGINT or SIGTERM. A failed start prints one message and sets the exit code.
 */
import { resolve } from 'node:path'
import { PROJECT_DIR, startDemo } from './demo'

/** APP_SHELL names the simulator that hosts the panel: see simulators/README.md. */
async function shellScript(name = process.env.APP_SHELL) {
  // The bundler is imported below this check, so a plain start does not load it.
  if (!name) return undefined
  const { SHELLS, bundleSimulator } = await import('@/simulators/bundle-simulator')
  const shell = SHELLS.find((known) => known === name)
  if (!shell) throw new Error(`APP_SHELL is ${SHELLS.join(' or ')}.`)
  return bundleSimulator(shell)
}

try {
  const panelDir = resolve(PROJECT_DIR, process.argv[2] ?? 'dist')
  const { origin, signInHint, close } = await startDemo({ panelDir, shellScript: await shellScript() })
  for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, close)
  // main.test.ts finds the address by "runs at", with a line break right after it.
  console.log(`\n  The panel runs at ${origin}\n  ${signInHint}\n`)
} catch (error) {
  const { code, port, message } = error as Error & { code?: string; port?: number }
  console.error(code === 'EADDRINUSE' ? `Port ${port} is taken. Name another with PORT.` : message)
  process.exitCode = 1
}
