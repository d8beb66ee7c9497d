// The panel with reload on save, against the same local server and data as `npm start`.
import { extname } from 'node:path'
import { createServer, type Plugin } from 'vite'
import { liesUnder, pathOf } from '@/core/router/resolve-page'
import { startDemo } from '@/server/demo'
import { DOWNLOAD_PAGE, OUTSIDE_PATHS } from '@/server/start-platform'

const SERVER_PATHS = ['/api/', '/neshan-sdk/', ...OUTSIDE_PATHS]

/** Every address that is neither a file nor the gallery gets the panel, whose router knows pages from dead ends. */
const servePanel: Plugin = {
  name: 'serve-panel',
  configureServer({ middlewares }) {
    middlewares.use((request, _response, next) => {
      const path = pathOf(request.url ?? '/')
      const isServers = path === DOWNLOAD_PAGE || SERVER_PATHS.some((start) => path.startsWith(start))
      if (request.headers.accept?.includes('text/html') && !extname(path) && !isServers) {
        request.url = liesUnder(path, '/gallery') ? '/gallery/index.html' : '/index.html'
      }
      next()
    })
  },
}

const platform = await startDemo()
const proxy = Object.fromEntries([...SERVER_PATHS, `^${DOWNLOAD_PAGE}$`].map((path) => [path, platform.origin]))
const vite = await createServer({ plugins: [servePanel], server: { proxy } })
await vite.listen()

const address = vite.resolvedUrls?.local[0]
console.log(`\n  The panel runs at ${address}, the kit's samples at ${address}gallery/\n  ${platform.signInHint}\n`)
for (const signal of ['SIGINT', 'SIGTERM']) {
  process.on(signal, () => Promise.all([vite.close(), platform.close()]).then(() => process.exit()))
}
