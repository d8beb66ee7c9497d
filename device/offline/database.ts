// The one encrypted database of the phone, from its opening to its deletion.
import { logger } from '@/core/logger'
import { within } from '@/core/within'
import { CapacitorSQLite, type SqlStatement, type SqlValue } from '../native-plugins'

const DATABASE = { database: 'vorla_offline', readonly: false }

/** A phone that never answered the last session must not be waited for by the next one. */
const LONGEST_OPENING_MS = 20_000

/** The kv key of the account whose data the file holds. */
const OWNER_KEY = 'owner'

// The plugin cuts a script at each semicolon that ends a line.
const SCHEMA = `CREATE TABLE IF NOT EXISTS kv (key TEXT PRIMARY KEY NOT NULL, value TEXT);
CREATE TABLE IF NOT EXISTS entities (
  entity TEXT NOT NULL, id TEXT NOT NULL, workspace_id TEXT NOT NULL, day TEXT, data TEXT NOT NULL, updated_at TEXT,
  PRIMARY KEY (entity, id));
CREATE INDEX IF NOT EXISTS entities_ws_day ON entities (workspace_id, entity, day);
CREATE TABLE IF NOT EXISTS responses (
  key TEXT PRIMARY KEY NOT NULL, workspace_id TEXT, body TEXT NOT NULL, stored_at INTEGER NOT NULL);
CREATE TABLE IF NOT EXISTS outbox (
  id TEXT PRIMARY KEY NOT NULL, workspace_id TEXT NOT NULL, op TEXT NOT NULL, entity_id TEXT, payload TEXT NOT NULL,
  status TEXT NOT NULL, attempts INTEGER NOT NULL DEFAULT 0, error TEXT, created_at TEXT NOT NULL,
  updated_at TEXT NOT NULL);`

export const sql = (statement: string, ...values: SqlValue[]): SqlStatement => ({ statement, values })

export interface OfflineDb {
  exec(script: string): Promise<unknown>
  run(statement: SqlStatement): Promise<unknown>
  all<Row>(statement: SqlStatement): Promise<Row[]>
  /** All or nothing. */
  batch(statements: SqlStatement[]): Promise<unknown>
}

let closings = 0
let closing: Promise<unknown> = Promise.resolve()
let opening: Promise<OfflineDb> | null = null

/** The plugin knows a database by its name only, so work that outlives a sign-out would reach the next person's file. */
function accessUntilClosed(): OfflineDb {
  const seen = closings
  function assertOpen() {
    if (seen !== closings) throw new Error('the offline database was closed')
  }
  async function call<Answer>(ask: () => Promise<Answer>) {
    assertOpen()
    const answer = await ask()
    assertOpen()
    return answer
  }
  return {
    exec: (statements) => call(() => CapacitorSQLite.execute({ ...DATABASE, statements, transaction: false })),
    run: (statement) => call(() => CapacitorSQLite.run({ ...DATABASE, ...statement, transaction: false })),
    all: async <Row>(statement: SqlStatement) =>
      ((await call(() => CapacitorSQLite.query({ ...DATABASE, ...statement }))).values ?? []) as Row[],
    batch: async (set) =>
      set.length > 0 && call(() => CapacitorSQLite.executeSet({ ...DATABASE, set, transaction: true })),
  }
}

function newSecret() {
  const bytes = crypto.getRandomValues(new Uint8Array(32))
  return Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('')
}

async function connect() {
  const { result: hasSecret } = await CapacitorSQLite.isSecretStored()
  if (!hasSecret) await CapacitorSQLite.setEncryptionSecret({ passphrase: newSecret() })
  await CapacitorSQLite.createConnection({ ...DATABASE, encrypted: true, mode: 'secret', version: 1 }).catch(
    (error) => {
      // The connection has outlived a reload. The plugin's refusals have no codes.
      if (!/already exists/i.test(error?.message)) throw error
    },
  )
}

async function openFile(db: OfflineDb) {
  await CapacitorSQLite.open(DATABASE)
  await db.exec(SCHEMA)
}

async function open(accountId: string) {
  const db = accessUntilClosed()
  await closing
  await connect()
  await openFile(db)
  // The same person's next sign-in finds everything again. Anybody else's deletes it.
  const [owner] = await db.all<{ value: string }>(sql('SELECT value FROM kv WHERE key = ?', OWNER_KEY))
  if (owner && owner.value !== accountId) {
    await CapacitorSQLite.deleteDatabase(DATABASE)
    await openFile(db)
  }
  await db.run(sql('INSERT OR IGNORE INTO kv VALUES (?, ?)', OWNER_KEY, accountId))
  return db
}

/** Callers share one attempt; one that has failed is forgotten. */
export function openDatabase(accountId: string) {
  if (opening) return opening
  const attempt = open(accountId)
  opening = attempt
  attempt.catch(() => {
    if (opening === attempt) opening = null
  })
  return attempt
}

/** At every sign-out. The file stays. */
export function closeDatabase() {
  closings++
  closing = Promise.allSettled([closing, opening && within(LONGEST_OPENING_MS, opening)])
  opening = null
}

/** Also when this page has never opened it. The next open waits for the end. */
export function deleteDatabase() {
  closeDatabase()
  closing = closing
    .then(connect)
    .then(() => CapacitorSQLite.deleteDatabase(DATABASE))
    .catch(logger.error)
  return closing
}
