import { availableParallelism } from 'node:os'
import { join } from 'node:path'
import { defineConfig } from 'vitest/config'
import { longestFirst } from '../testing/longest-first.ts'

const root = join(import.meta.dirname, '..')

const LONGEST = ['frame/routes', 'kit/accessibility', 'assistant/page-beside-panel', 'whole/first-week']

export default defineConfig({
  root,
  resolve: { alias: { '@': root } },
  test: {
    include: ['e2e/**/*.e2e.ts'],
    globalSetup: 'e2e/support/build-sites.ts',
    pool: 'forks',
    // A worker keeps its modules, its browser and its seeded server from file to file.
    isolate: false,
    sequence: { sequencer: longestFirst(LONGEST) },
    // Each worker drives a browser of several processes, so that more workers only wait for each other.
    maxWorkers: Math.max(1, Math.floor(availableParallelism() * 0.75)),
    testTimeout: 90_000,
    hookTimeout: 60_000,
    expect: { poll: { timeout: 10_000, interval: 50 } },
  },
})
