import { afterAll, beforeAll, beforeEach } from 'vitest'
import { type ControlClient, controlClient } from './control-client'
import type { Pagination } from './platform/answers'
import type { Store } from './platform/store'
import { PINNED_NOW } from './seed/sample'
import { type Platform, type PlatformOptions, startPlatform } from './start-platform'

// biome-ignore lint/suspicious/noExplicitAny: tests read answers as loosely as JSON is
type Json = any

export interface TestAnswer {
  status: number
  data: Json
  pagination?: Pagination
  error?: { code: string; message: string; details?: Json; requiredRoles?: string[] }
  headers: Headers
}

type Headed = Record<string, string>

export function testClient(origin: string, token?: string | Promise<string>) {
  async function send(method: string, path: string, body?: unknown, headers?: Headed): Promise<TestAnswer> {
    const response = await fetch(`${origin}/api${path}`, {
      method,
      headers: {
        'Content-Type': 'application/json',
        ...(token && { Authorization: `Bearer ${await token}` }),
        ...headers,
      },
      body: JSON.stringify(body),
    })
    return { ...(await response.json()), status: response.status, headers: response.headers }
  }
  return {
    get: (path: string, query?: Record<string, string | number | boolean>) =>
      send('GET', query ? `${path}?${new URLSearchParams(query as Headed)}` : path),
    post: (path: string, body?: unknown, headers?: Headed) => send('POST', path, body, headers),
    put: (path: string, body?: unknown) => send('PUT', path, body),
    patch: (path: string, body?: unknown) => send('PATCH', path, body),
    delete: (path: string) => send('DELETE', path),
  }
}

export type TestClient = ReturnType<typeof testClient>

/** "409 CUSTOMER_DELETED" for a refusal, "200" for a success: one value to compare in a table of cases. */
export const outcomeOf = ({ status, error }: TestAnswer) => (error ? `${status} ${error.code}` : String(status))

/**
 * One server for the test file, in memory and back at the seed and `PINNED_NOW` before each test:
 *
 *     const platform = testPlatform()
 *     test('…', async () => {
 *       const { data } = await platform.as(SAMPLE.owner).get(`/workspace/${SAMPLE.businessA.id}/summary`)
 */
export function testPlatform(options: PlatformOptions = {}) {
  let running: Platform
  const clients = new Map<string, TestClient>()

  beforeAll(async () => {
    running = await startPlatform({ control: true, now: PINNED_NOW, ...options })
  })
  beforeEach(async () => {
    clients.clear()
    await platform.control.reset()
  })
  afterAll(() => running.close())

  async function lastingToken(phone: string) {
    const { accessToken } = await platform.control.signIn(phone, { accessTokenSeconds: 365 * 24 * 60 * 60 })
    return accessToken
  }

  const platform = {
    get origin() {
      return running.origin
    },
    get outsideOrigin() {
      return running.outsideOrigin
    },
    get control(): ControlClient {
      return controlClient(running.origin)
    },
    /** For fixtures, and for looking behind the API. */
    get store(): Store {
      return running.store
    },
    get anonymous() {
      return testClient(running.origin)
    },
    /** A signed-in client whose token outlasts moves of the clock. */
    as({ phone }: { phone: string }) {
      const client = clients.get(phone) ?? testClient(running.origin, lastingToken(phone))
      clients.set(phone, client)
      return client
    },
  }
  return platform
}
