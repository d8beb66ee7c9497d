import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { getRequestListener, type HttpBindings } from '@hono/node-server'
import { Hono } from 'hono'

// The demo's code is no secret, so only pages of this machine and the two app shells may read answers.
export const LOCAL_ORIGIN = /^[a-z]+:\/\/(127\.0\.0\.1|\[::1\]|([\w-]+\.)?localhost)(:\d+)?$/

export function createApp() {
  const app = new Hono<{ Bindings: HttpBindings }>()
  app.use(async ({ req, env: { outgoing } }, next) => {
    const origin = req.header('Origin') ?? ''
    // A foreign name that resolves to this machine needs no CORS, and a foreign page can write without reading.
    const isForeign = !LOCAL_ORIGIN.test(`http://${req.header('Host')}`) || (origin && !LOCAL_ORIGIN.test(origin))
    if (isForeign) return new Response(null, { status: 403 })
    outgoing.setHeader('Vary', 'Origin')
    if (LOCAL_ORIGIN.test(origin)) {
      outgoing.setHeader('Access-Control-Allow-Origin', origin)
      outgoing.setHeader('Access-Control-Allow-Credentials', 'true')
      outgoing.setHeader('Access-Control-Expose-Headers', 'Retry-After, Content-Disposition')
    }
    if (req.method !== 'OPTIONS') return next()
    const headers = {
      'Access-Control-Allow-Methods': 'GET, POST, PUT, PATCH, DELETE',
      'Access-Control-Allow-Headers': req.header('Access-Control-Request-Headers') ?? '',
      'Access-Control-Max-Age': '7200',
    }
    return new Response(null, { status: 204, headers })
  })
  return app
}

export async function listen(app: ReturnType<typeof createApp>, port: number) {
  const server = createServer(getRequestListener(app.fetch, { overrideGlobalObjects: false }))
  // Longer than clients keep an idle connection, so that none is closed under a request just sent.
  server.keepAliveTimeout = 10 * 60 * 1000
  await once(server.listen(port, '127.0.0.1'), 'listening')
  return {
    origin: `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
    async close() {
      const closed = once(server.close(), 'close')
      server.closeAllConnections()
      await closed
    },
  }
}
