import type { Database, SqlJsStatic } from 'sql.js'
import type { CapacitorSQLite, SqlValue } from '@/device/native-plugins'
import type { Disk } from '../shared/device-disk'
import type { Answers } from './answers'

export interface SqliteState {
  secret: string | null
  /** They belong to the app's process, and so outlive a reload of the page. */
  connections: string[]
}

export const fileOf = (database: string) => `sqlite:${database}`

export function rowsOf(db: Database, statement: string, values: SqlValue[] = []) {
  const [{ columns = [], values: rows = [] } = {}] = db.exec(statement, values)
  return rows.map((row) => Object.fromEntries(columns.map((name, at) => [name, row[at] as SqlValue])))
}

/**
 * A real SQLite whose file is on the disk before a write is answered. It is not encrypted.
 * It needs no browser: a unit test gives it the Node build of sql.js and a disk in memory.
 */
export function sqlitePlugin(loadEngine: () => Promise<SqlJsStatic>, disk: Disk, state: () => SqliteState) {
  const opened = new Map<string, Database>()

  function requireConnection(database: string) {
    if (!state().connections.includes(database)) throw new Error(`No available connection for database ${database}`)
  }

  function openedAs(database: string) {
    requireConnection(database)
    const db = opened.get(database)
    if (!db) throw new Error(`Database ${database} not opened`)
    return db
  }

  function close(database: string) {
    requireConnection(database)
    opened.get(database)?.close()
    opened.delete(database)
  }

  async function write(
    { database, transaction = true }: { database: string; transaction?: boolean },
    statements: { statement: string; values?: SqlValue[] }[],
  ) {
    const db = openedAs(database)
    if (transaction) db.run('BEGIN')
    try {
      // Given values, sql.js runs only the first statement of a text, as Android does.
      for (const { statement, values = [] } of statements) db.run(statement, values)
      if (transaction) db.run('COMMIT')
      return { changes: { changes: db.getRowsModified() } }
    } catch (error) {
      if (transaction) db.run('ROLLBACK')
      throw error
    } finally {
      // `export` reopens the database, so it must never run inside a transaction.
      await disk.write(fileOf(database), db.export())
    }
  }

  return {
    isSecretStored: () => ({ result: state().secret !== null }),
    setEncryptionSecret({ passphrase }) {
      if (state().secret) throw new Error('A passphrase has already been set')
      state().secret = passphrase
    },
    createConnection({ database, encrypted }) {
      if (state().connections.includes(database)) throw new Error(`Connection ${database} already exists`)
      if (encrypted && !state().secret) throw new Error('No passphrase stored')
      state().connections.push(database)
    },
    closeConnection({ database }) {
      close(database)
      state().connections = state().connections.filter((name) => name !== database)
    },
    async open({ database }) {
      requireConnection(database)
      if (opened.has(database)) return
      const engine = await loadEngine()
      opened.set(database, new engine.Database(await disk.read<Uint8Array>(fileOf(database))))
    },
    execute(call) {
      const pieces = call.statements.split(';\n').filter((piece) => piece.trim())
      return write(
        call,
        pieces.map((statement) => ({ statement })),
      )
    },
    run: (call) => write(call, [call]),
    executeSet: (call) => write(call, call.set),
    query: ({ database, statement, values }) => ({ values: rowsOf(openedAs(database), statement, values) }),
    async deleteDatabase({ database }) {
      close(database)
      await disk.write(fileOf(database), undefined)
    },
  } satisfies Answers<typeof CapacitorSQLite>
}
