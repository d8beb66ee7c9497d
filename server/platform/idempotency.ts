import { json, PLATFORM_COPY, type PlainAnswer, refuse } from './answers'
import type { Database } from './database'

/** Running keys live in memory, so a server that is killed frees them; only successes are stored. */
export class IdempotencyKeys {
  readonly #running = new Set<string>()

  constructor(private readonly database: Database) {}

  /** `target` names the route, record and business that were addressed: the same key elsewhere is another request. */
  reserve(accountId: string, target: unknown[], sentKey: string) {
    const key = JSON.stringify([...target, sentKey])
    const name = `${accountId} ${key}`
    if (this.#running.has(name)) refuse(409, 'IDEMPOTENCY_IN_PROGRESS', PLATFORM_COPY.inProgress)
    this.#running.add(name)
    return {
      earlierAnswer: (): PlainAnswer | undefined => {
        const sql = 'SELECT status, body FROM answers WHERE account = ? AND key = ?'
        const [stored] = this.database.query<{ status: number; body: string }>(sql, accountId, key)
        return stored && { ...json(stored.status, null), body: stored.body }
      },
      /** Called inside the write's own transaction. */
      remember: ({ status, body }: PlainAnswer) => {
        if (status < 300) this.database.query('INSERT INTO answers VALUES (?, ?, ?, ?)', accountId, key, status, body)
      },
      release: () => void this.#running.delete(name),
    }
  }
}
