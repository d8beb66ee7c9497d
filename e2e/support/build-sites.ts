import { execFile } from 'node:child_process'
import { promisify } from 'node:util'

// The test runner sets NODE_ENV to "test", which would build React's development code.
const run = (...command: string[]) =>
  promisify(execFile)(process.execPath, command, { env: { ...process.env, NODE_ENV: 'production' } })

export default async function buildSites() {
  await Promise.all([
    run('--import', 'tsx', 'tooling/build/build-panel.ts', '.cache/panel'),
    run('node_modules/vite/bin/vite.js', 'build', '--mode', 'gallery'),
    run('node_modules/vite/bin/vite.js', 'build', '--config', 'site/vite.config.ts'),
  ])
}
