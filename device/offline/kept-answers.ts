// The answers of reads, written down for the time without a network.
import type { ApiEnvelope } from '@/core/api/envelope'
import { type OfflineDb, sql } from './database'

const KEPT_FOR_MS = 1_209_600_000
const MAX_KEPT = 400

const CACHEABLE_PREFIXES = [
  '/appointments',
  '/customers',
  '/services',
  '/working-hours',
  '/staff-services',
  '/workspaces',
  '/workspace-users',
  '/orders',
  '/v2/auth/me',
  '/subscriptions',
  '/app/widget/summary',
  '/workspace/:id/services',
  // Without the business's own record nobody could switch to it.
  '/workspace/workspaces/:id',
]

const CACHEABLE = new RegExp(`^(?:${CACHEABLE_PREFIXES.join('|').replaceAll(':id', '[^/]+')})(?:/|$)`)

export interface Read {
  url: string
  params?: object
}

export interface Address {
  path: string
  query: Record<string, string | undefined>
}

/** The parameters as the server would get them: as text, and without those that have no value. */
export function addressOf({ url, params = {} }: Read): Address {
  const [path = '', ...search] = url.split('?')
  const given = Object.entries(params).flatMap(([name, value]) => (value == null ? [] : [[name, String(value)]]))
  return { path, query: Object.fromEntries([...new URLSearchParams(search.join('?')), ...given]) }
}

function responseKey({ path, query }: Address) {
  const pairs = Object.entries(query).sort(([one], [other]) => one.localeCompare(other))
  return `${path}?${pairs.map(([name, value]) => `${name}=${value}`).join('&')}`
}

export async function keepAnswer(db: OfflineDb, startedWorkspaceId: string, read: Read, body: unknown) {
  const address = addressOf(read)
  const { workspaceId = startedWorkspaceId, _fresh } = address.query
  // The key of a fresh read holds its time, so nobody would ever ask for it again.
  if (_fresh || !CACHEABLE.test(address.path)) return
  await db.run(
    sql(
      'INSERT OR REPLACE INTO responses (key, workspace_id, body, stored_at) VALUES (?, ?, ?, ?)',
      ...[responseKey(address), workspaceId, JSON.stringify(body), Date.now()],
    ),
  )
}

export interface KeptAnswer {
  body: ApiEnvelope
  storedAt: number
}

export async function readKeptAnswer(db: OfflineDb, address: Address): Promise<KeptAnswer | undefined> {
  const [row] = await db.all<{ body: string; stored_at: number }>(
    sql(
      'SELECT body, stored_at FROM responses WHERE key = ? AND stored_at >= ?',
      responseKey(address),
      Date.now() - KEPT_FOR_MS,
    ),
  )
  return row && { body: JSON.parse(row.body), storedAt: row.stored_at }
}

export const pruneResponses = (db: OfflineDb, now: number) =>
  db.batch([
    sql('DELETE FROM responses WHERE stored_at < ?', now - KEPT_FOR_MS),
    sql('DELETE FROM responses WHERE key NOT IN (SELECT key FROM responses ORDER BY stored_at DESC LIMIT ?)', MAX_KEPT),
  ])
