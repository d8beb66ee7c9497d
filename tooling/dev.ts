// The panel with reload on save, against the same local server and data as `npm start`.
import { createServer, type Plugin } from 'vite'
import { resolvePage } from '@/core/router/resolve-page'
import { startDemo } from '@/server/demo'
import { preparedPages } from './build/prepared-pages'

const servePages: Plugin = {
  name: 'serve-pages',
  configureServer({ middlewares }) {
    middlewares.use((request, _response, next) => {
      if (request.headers.accept?.includes('text/html')) {
        const pages = preparedPages()
        if (resolvePage(request.url ?? '/', (path) => pages.has(path))) request.url = '/index.html'
      }
      next()
    })
  },
}

const platform = await startDemo()
const vite = await createServer({ plugins: [servePages], server: { proxy: { '/api/': platform.origin } } })
await vite.listen()

const address = vite.resolvedUrls?.local[0]
console.log(`\n  The panel runs at ${address}, the kit's samples at ${address}gallery/\n  ${platform.signInHint}\n`)
for (const signal of ['SIGINT', 'SIGTERM']) {
  process.on(signal, () => Promise.all([vite.close(), platform.close()]).then(() => process.exit()))
}
