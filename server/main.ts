import { join } from 'node:path'
import { PROJECT_DIR, startDemo } from './demo'

try {
  const { origin, signInHint, close } = await startDemo({ panelDir: join(PROJECT_DIR, 'dist') })
  for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, close)
  console.log(`\n  The panel runs at ${origin}\n  ${signInHint}\n`)
} catch (error) {
  const { code, port, message } = error as Error & { code?: string; port?: number }
  console.error(code === 'EADDRINUSE' ? `Port ${port} is taken. Name another with PORT.` : message)
  process.exitCode = 1
}
