import { execFile } from 'node:child_process'
import { promisify } from 'node:util'

// The test runner sets NODE_ENV to "test", which would build React's development code.
const build = (...options: string[]) =>
  promisify(execFile)('node', ['node_modules/vite/bin/vite.js', 'build', ...options], {
    env: { ...process.env, NODE_ENV: 'production' },
  })

export default async function buildSites() {
  await build('--mode', 'gallery')
}
