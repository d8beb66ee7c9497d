import { Clock, type Moment } from './clock'
import { Database } from './database'
import { Faults } from './faults'
import { IdempotencyKeys } from './idempotency'
import type { Area, Settings } from './route'
import { Store } from './store'
import { ACCESS_TOKEN_SECONDS } from './tokens'

export interface SeenRequest {
  method: string
  /** Below "/api", without the query. */
  path: string
  query: Record<string, string>
  body?: unknown
  idempotencyKey?: string
  /** Null while it runs, 0 when its connection was cut. */
  status: number | null
}

interface RuntimeOptions {
  areas: Area[]
  /** Each runs once for a database, by its name: also in one that an older version began. */
  seeds: { name: string; run(store: Store, now: number): void }[]
  databaseFile?: string
  now?: Moment
  signInCode?: string
  keepsRequests: boolean
  log: Settings['log']
}

/** Everything that one running server holds. */
export function createRuntime({ areas, seeds, databaseFile, now, signInCode, keepsRequests, log }: RuntimeOptions) {
  const clock = new Clock()
  clock.set(now)
  const database = new Database(databaseFile)
  const store = new Store(database, clock)
  const faults = new Faults()
  const settings: Settings = {
    origin: '',
    outsideOrigin: '',
    signInCode,
    accessTokenSeconds: ACCESS_TOKEN_SECONDS,
    log,
  }
  const requests: SeenRequest[] = []

  function runNewSeeds() {
    const moment = clock.now()
    const isNewDatabase = store.transaction(() => store.next('starts')) === 1
    for (const { name, run } of seeds) {
      try {
        store.transaction(() => store.next(`seed/${name}`) === 1 && run(store, moment))
      } catch (error) {
        // What the seed builds on may have been changed or deleted since; that must not keep the server down.
        if (isNewDatabase) throw error
        log(`The sample of ${name} does not fit the stored data and was left out.`)
      }
    }
  }
  runNewSeeds()

  // At a pinned moment the seed would come out the same again, and every test resets: undoing is far quicker.
  const seededAt = clock.now()
  const undoSinceSeed = now !== undefined && !databaseFile ? database.mark('seeded') : undefined

  const runtime = {
    areas,
    clock,
    store,
    faults,
    settings,
    requests,
    keepsRequests,
    /** The requests that met no route, until somebody takes them. */
    unrouted: [] as string[],
    keys: new IdempotencyKeys(database),
    /** Rises at every reset and at the close: a request held back from before must not touch what comes after. */
    life: 0,
    reset() {
      runtime.life++
      faults.clear()
      requests.length = 0
      settings.accessTokenSeconds = ACCESS_TOKEN_SECONDS
      clock.set(undoSinceSeed ? seededAt : now)
      if (undoSinceSeed) undoSinceSeed()
      else store.transaction(() => database.empty())
      store.forget()
      if (!undoSinceSeed) runNewSeeds()
    },
    close() {
      runtime.life++
      faults.clear()
      database.close()
    },
  }
  return runtime
}

export type Runtime = ReturnType<typeof createRuntime>
