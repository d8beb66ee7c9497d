import { availableParallelism } from 'node:os'
import { join } from 'node:path'
import { defineConfig } from 'vitest/config'

const root = join(import.meta.dirname, '..')

export default defineConfig({
  root,
  resolve: { alias: { '@': root } },
  test: {
    include: ['e2e/**/*.e2e.ts'],
    globalSetup: 'e2e/support/build-sites.ts',
    pool: 'forks',
    // A worker keeps its modules, its browser and its seeded server from file to file.
    isolate: false,
    // A browser waits about as often as the other processes of its worker run beside it.
    maxWorkers: availableParallelism(),
    testTimeout: 90_000,
    hookTimeout: 60_000,
    expect: { poll: { timeout: 10_000, interval: 50 } },
  },
})
