import initSqlJs, { type SqlJsStatic } from 'sql.js'
import engineAddress from 'sql.js/dist/sql-wasm-browser.wasm?url&inline'
import { disk } from '../shared/device-disk'
import { phone } from './phone-state'
import { fileOf, rowsOf, sqlitePlugin } from './sqlite-plugin'

let engine: Promise<SqlJsStatic> | undefined

function loadEngine() {
  engine ??= initSqlJs({ locateFile: () => engineAddress })
  return engine
}

export const CapacitorSQLite = sqlitePlugin(loadEngine, disk, () => phone.sqlite)

/** Asks the file on the disk, past the panel's connection. Null when there is no such file. */
export async function queryFile(statement: string, database = 'vorla_offline') {
  const file = await disk.read<Uint8Array>(fileOf(database))
  if (!file) return null
  const db = new (await loadEngine()).Database(file)
  try {
    return rowsOf(db, statement)
  } finally {
    db.close()
  }
}
