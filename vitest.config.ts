import { defineConfig } from 'vitest/config'

export default defineConfig({
  resolve: { alias: { '@': import.meta.dirname } },
  test: {
    pool: 'threads',
    silent: 'passed-only',
    projects: [
      {
        extends: true,
        test: {
          name: 'panel',
          environment: 'happy-dom',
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
