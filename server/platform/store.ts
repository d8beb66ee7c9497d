import { PLATFORM_COPY, refuse } from './answers'
import type { Clock } from './clock'
import type { Database } from './database'
import { newId } from './ids'

/** What the store adds to every record. Times are epoch milliseconds. */
export interface Stamps {
  id: string
  createdAt: number
  updatedAt: number
}

export type Stored<T> = T & Stamps

export interface Kind<T> {
  name: string
  /** A value that no two records of one workspace may share; null takes part in nothing. See `findUnique`. */
  unique?(record: Stored<T>): string | null
  /** The owning workspace, where it is not the record's `workspaceId`. */
  workspaceOf?(record: Stored<T>): string
  /** Code and text of the 404 for a record that is not there. */
  missing?: [code: string, message: string]
}

export const defineKind = <T extends object>(name: string, rules: Omit<Kind<T>, 'name'> = {}): Kind<T> => ({
  name,
  ...rules,
})

export function workspaceIdOf<T>(kind: Kind<T>, record: Stored<T>) {
  return kind.workspaceOf?.(record) ?? (record as { workspaceId?: string }).workspaceId ?? ''
}

/** A record with a `deletedAt` is kept for the history that names it, and is otherwise gone. */
export const isDeleted = (record: object) => 'deletedAt' in record && record.deletedAt !== null

export interface Change {
  n: number
  entity: string
  id: string
  op: 'put' | 'remove'
}

/** Fields that must be equal. An undefined value asks for nothing, so optional filters pass straight in. */
type Where<T> = { [Field in keyof T]?: Extract<T[Field], string | number | boolean | null> }

type Row = Stamps & { data: string }

/** Every reader gets the same object, so none may change it. */
function frozen<T>(value: T) {
  if (typeof value === 'object' && value) for (const inner of Object.values(value)) frozen(inner)
  return Object.freeze(value) as T
}

const recordOf = <T>({ data, ...stamps }: Row): Stored<T> => frozen(Object.assign(JSON.parse(data), stamps))

export class Store {
  readonly #listeners = new Set<() => void>()
  /** The kinds read so far, by id in the order of writing. Nobody else can write: the file is locked. */
  readonly #read = new Map<string, Map<string, unknown>>()
  /**
   * The lists asked of each kind since its last write. Every request looks for what has fallen due, and going through
   * 20,000 visits and orders for that took longer than answering it.
   */
  readonly #lists = new Map<string, Map<string, readonly unknown[]>>()
  readonly #writtenKinds = new Set<string>()

  constructor(
    private readonly database: Database,
    private readonly clock: Clock,
  ) {}

  /** Of any workspace, deleted or not. For an id that the caller sent, use the context's `find`. */
  get<T>(kind: Kind<T>, id: string | null | undefined) {
    return this.#recordsOf(kind).get(id ?? '')
  }

  /** A record that another stored record points to: its absence is a fault of the server. */
  linked<T>(kind: Kind<T>, id: string) {
    const record = this.get(kind, id)
    if (!record) throw new Error(`${kind.name} ${id} is referred to but not stored`)
    return record
  }

  /** Oldest first. */
  list<T>(kind: Kind<T>, where: NoInfer<Where<T>> = {}, { withDeleted = false } = {}) {
    const lists = this.#lists.get(kind.name) ?? new Map<string, readonly unknown[]>()
    const question = JSON.stringify([where, withDeleted])
    const list = lists.get(question) ?? this.#select(kind, where, withDeleted)
    this.#lists.set(kind.name, lists.set(question, list))
    return list.slice() as Stored<T>[]
  }

  /** The holder of a kind's `unique` value, deleted or not. */
  findUnique<T>(kind: Kind<T>, value: string, workspaceId = '') {
    const sql = 'SELECT id FROM uniques WHERE kind = ? AND scope = ? AND value = ?'
    const [holder] = this.database.query<{ id: string }>(sql, kind.name, workspaceId, value)
    return holder && this.get(kind, holder.id)
  }

  /** Creates a record, or replaces the one with its id: `put(customers, { ...customer, notes })`. */
  put<T>(kind: Kind<T>, fields: NoInfer<T> & Partial<Stamps>): Stored<T> {
    const now = this.clock.now()
    const { id = newId(), createdAt = now, updatedAt: _, ...data } = fields
    const record = { ...fields, id, createdAt, updatedAt: now }
    const workspace = workspaceIdOf(kind, record)
    if (kind.unique) this.#keepUnique(kind, record, workspace)
    const text = JSON.stringify(data)
    const [stored] = this.database.query<{ createdAt: number }>(
      `INSERT INTO records VALUES (?, ?, ?, ?, ?, ?) ON CONFLICT (kind, id) DO UPDATE
       SET workspace = excluded.workspace, data = excluded.data, updatedAt = excluded.updatedAt RETURNING createdAt`,
      ...[id, kind.name, workspace, text, createdAt, now],
    )
    this.#read.get(kind.name)?.set(id, recordOf({ id, createdAt, updatedAt: now, data: text, ...stored }))
    this.#numberChange(workspace, kind.name, id, 'put')
    return { ...record, ...stored }
  }

  remove<T>(kind: Kind<T>, id: string) {
    const sql = 'DELETE FROM records WHERE kind = ? AND id = ? RETURNING workspace'
    const [removed] = this.database.query<{ workspace: string }>(sql, kind.name, id)
    if (!removed) return
    this.#read.get(kind.name)?.delete(id)
    this.database.query('DELETE FROM uniques WHERE kind = ? AND id = ?', kind.name, id)
    this.#numberChange(removed.workspace, kind.name, id, 'remove')
  }

  /** Counts 1, 2, 3 … under a name. */
  next(counter: string) {
    const sql = 'INSERT INTO counters VALUES (?, 1) ON CONFLICT (name) DO UPDATE SET value = value + 1 RETURNING value'
    return Number(this.database.query<{ value: number }>(sql, counter)[0]?.value)
  }

  /** 0 before the first. */
  lastChange(workspaceId: string) {
    const sql = 'SELECT max(n) AS n FROM changes WHERE workspace = ?'
    return this.database.query<{ n: number | null }>(sql, workspaceId)[0]?.n ?? 0
  }

  changesAfter(workspaceId: string, n: number, limit = -1) {
    const sql = 'SELECT n, entity, id, op FROM changes WHERE workspace = ? AND n > ? ORDER BY n LIMIT ?'
    return this.database.query<Change>(sql, workspaceId, n, limit)
  }

  getBlob(key: string) {
    return this.database.query<{ type: string; bytes: Uint8Array }>(
      'SELECT type, bytes FROM blobs WHERE key = ?',
      key,
    )[0]
  }

  putBlob(key: string, type: string, bytes: Uint8Array) {
    this.database.query('INSERT OR REPLACE INTO blobs VALUES (?, ?, ?)', key, type, bytes)
  }

  removeBlob(key: string) {
    this.database.query('DELETE FROM blobs WHERE key = ?', key)
  }

  /** Everything or nothing. A handler already runs inside one. */
  transaction<T>(work: () => T) {
    this.#writtenKinds.clear()
    let result: T
    try {
      result = this.database.transaction(work)
    } catch (error) {
      this.#forgetWritten()
      throw error
    }
    if (this.#writtenKinds.size > 0) for (const listener of [...this.#listeners]) listener()
    return result
  }

  /** A piece of a running transaction that may fail by itself: its writes are undone, and the others stay. */
  attempt<T>(work: () => T) {
    try {
      return this.database.transaction(work)
    } catch (error) {
      this.#forgetWritten()
      throw error
    }
  }

  /** For whoever has written to the database directly. */
  forget() {
    this.#read.clear()
    this.#lists.clear()
  }

  /** Calls the listener after each transaction that changed a record, until the returned function is called. */
  onChange(listener: () => void) {
    this.#listeners.add(listener)
    return () => void this.#listeners.delete(listener)
  }

  #forgetWritten() {
    for (const name of this.#writtenKinds) {
      this.#read.delete(name)
      this.#lists.delete(name)
    }
  }

  #recordsOf<T>({ name }: Kind<T>) {
    if (!this.#read.has(name)) {
      const sql = 'SELECT id, data, createdAt, updatedAt FROM records WHERE kind = ? ORDER BY rowid'
      this.#read.set(name, new Map(this.database.query<Row>(sql, name).map((row) => [row.id, recordOf(row)])))
    }
    return this.#read.get(name) as Map<string, Stored<T>>
  }

  #select<T>(kind: Kind<T>, where: Where<T>, withDeleted: boolean) {
    let records = [...this.#recordsOf(kind).values()]
    for (const [field, value] of Object.entries(where) as [keyof T, unknown][]) {
      if (value !== undefined) records = records.filter((record) => (record[field] ?? null) === value)
    }
    return records.filter((record) => withDeleted || !isDeleted(record)).sort((a, b) => a.createdAt - b.createdAt)
  }

  #keepUnique<T>(kind: Kind<T>, record: Stored<T>, workspace: string) {
    const value = kind.unique?.(record) ?? null
    const holder = value === null ? undefined : this.findUnique(kind, value, workspace)
    if (holder?.id === record.id) return
    if (holder) refuse(409, 'ALREADY_EXISTS', PLATFORM_COPY.duplicate)
    this.database.query('DELETE FROM uniques WHERE kind = ? AND id = ?', kind.name, record.id)
    if (value !== null)
      this.database.query('INSERT INTO uniques VALUES (?, ?, ?, ?)', kind.name, workspace, value, record.id)
  }

  #numberChange(workspace: string, entity: string, id: string, op: Change['op']) {
    this.#writtenKinds.add(entity)
    this.#lists.delete(entity)
    if (!workspace) return
    const n = this.next(`changes/${workspace}`)
    this.database.query('INSERT INTO changes VALUES (?, ?, ?, ?, ?)', workspace, n, entity, id, op)
  }
}
