import { defineConfig } from 'vitest/config'
import { longestFirst } from './testing/longest-first.ts'

export default defineConfig({
  resolve: { alias: { '@': import.meta.dirname } },
  test: {
    pool: 'threads',
    silent: 'passed-only',
    sequence: { sequencer: longestFirst(['route-sweep']) },
    // For a machine with other work to do; no test takes this long by itself.
    testTimeout: 30_000,
    projects: [
      {
        extends: true,
        test: {
          name: 'panel',
          environment: 'happy-dom',
          // A fresh world for each file, as with threads, in a third of the time.
          pool: 'vmThreads',
          include: ['{core,kit,shell,features,device,service-worker}/**/*.test.{ts,tsx}'],
          setupFiles: ['testing/setup.ts'],
        },
      },
      {
        extends: true,
        test: { name: 'server', isolate: false, include: ['{server,tooling}/**/*.test.ts'] },
      },
    ],
  },
})
