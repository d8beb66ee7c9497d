import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { dirname } from 'node:path'
import sqlite, { type JSValue, type Statement } from 'node-sqlite3-wasm'

const SCHEMA = `
  CREATE TABLE IF NOT EXISTS records (
    id TEXT NOT NULL, kind TEXT NOT NULL, workspace TEXT NOT NULL, data TEXT NOT NULL,
    createdAt INTEGER NOT NULL, updatedAt INTEGER NOT NULL, PRIMARY KEY (kind, id));
  CREATE INDEX IF NOT EXISTS recordsOfWorkspace ON records (kind, workspace, createdAt);
  CREATE TABLE IF NOT EXISTS uniques (
    kind TEXT NOT NULL, scope TEXT NOT NULL, value TEXT NOT NULL, id TEXT NOT NULL, PRIMARY KEY (kind, scope, value));
  CREATE INDEX IF NOT EXISTS uniquesOfRecord ON uniques (kind, id);
  CREATE TABLE IF NOT EXISTS counters (name TEXT PRIMARY KEY, value INTEGER NOT NULL);
  CREATE TABLE IF NOT EXISTS changes (
    workspace TEXT NOT NULL, n INTEGER NOT NULL, entity TEXT NOT NULL, id TEXT NOT NULL, op TEXT NOT NULL,
    PRIMARY KEY (workspace, n));
  CREATE TABLE IF NOT EXISTS answers (
    account TEXT NOT NULL, key TEXT NOT NULL, status INTEGER NOT NULL, body TEXT NOT NULL, PRIMARY KEY (account, key));
  CREATE TABLE IF NOT EXISTS blobs (key TEXT PRIMARY KEY, type TEXT NOT NULL, bytes BLOB NOT NULL);`

const TABLES = ['records', 'uniques', 'counters', 'changes', 'answers', 'blobs']

/**
 * A killed server's id may live on as a zombie, or belong to another program after a restart of the machine.
 * Where the system lists a process's open files they decide; elsewhere the id alone has to.
 */
function holdsOpen(pid: number, file: string) {
  try {
    if (!existsSync('/proc/self/fd')) return pid > 0 && process.kill(pid, 0)
    const { dev, ino } = statSync(file)
    return readdirSync(`/proc/${pid}/fd`).some((descriptor) => {
      const open = statSync(`/proc/${pid}/fd/${descriptor}`, { throwIfNoEntry: false })
      return open?.dev === dev && open.ino === ino
    })
  } catch {
    return false
  }
}

/** A killed server leaves its lock behind, but the lock of a running one must stay: two writers ruin the file. */
function claim(file: string) {
  mkdirSync(dirname(file), { recursive: true })
  const pidFile = `${file}.pid`
  const holder = existsSync(pidFile) ? Number(readFileSync(pidFile, 'utf8')) : 0
  if (holder !== process.pid && holdsOpen(holder, file)) {
    throw new Error(`${file} is in use by process ${holder}. Stop that server, or delete ${pidFile} if it is none.`)
  }
  writeFileSync(pidFile, String(process.pid))
  rmSync(`${file}.lock`, { recursive: true, force: true })
}

/** SQLite with prepared statements and transactions; in memory when no file is named. */
export class Database {
  readonly #sqlite
  readonly #statements = new Map<string, Statement>()

  constructor(private readonly file?: string) {
    if (file) claim(file)
    this.#sqlite = new sqlite.Database(file)
    // The write-ahead log lets a killed server start again from its last commit. This build has no shared memory,
    // so the log needs the exclusive lock.
    if (file) this.#sqlite.exec('PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL')
    this.#sqlite.exec(SCHEMA)
  }

  query<Row>(sql: string, ...values: JSValue[]) {
    const statement = this.#statements.get(sql) ?? this.#sqlite.prepare(sql)
    this.#statements.delete(sql)
    // A statement that failed repeats its error at the next use, so only one that ran is kept.
    try {
      const rows = statement.all(values) as Row[]
      this.#statements.set(sql, statement)
      return rows
    } catch (error) {
      try {
        statement.finalize()
      } catch {}
      throw error
    }
  }

  /** A savepoint, so that it can also stand inside a `mark`; on its own it is a transaction like any other. */
  transaction<T>(work: () => T) {
    this.query('SAVEPOINT work')
    try {
      const result = work()
      this.query('RELEASE work')
      return result
    } catch (error) {
      // After some faults, a full disk among them, SQLite has rolled back by itself.
      if (this.#sqlite.inTransaction) this.#sqlite.exec('ROLLBACK TO work; RELEASE work')
      throw error
    }
  }

  /** The returned function undoes every later write, as often as it is called. None of them reaches a file. */
  mark(name: string) {
    this.query(`SAVEPOINT ${name}`)
    return () => void this.query(`ROLLBACK TO ${name}`)
  }

  empty() {
    for (const table of TABLES) this.query(`DELETE FROM ${table}`)
  }

  close() {
    for (const statement of this.#statements.values()) statement.finalize()
    this.#statements.clear()
    this.#sqlite.close()
    if (this.file) rmSync(`${this.file}.pid`, { force: true })
  }
}
