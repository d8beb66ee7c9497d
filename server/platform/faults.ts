import { failure, PLATFORM_COPY, type PlainAnswer } from './answers'
import { bindPattern } from './route'

export type Fault = {
  /** Any method when absent. */
  method?: string
  /** Below "/api", with `:name` for any one segment: "/customers/workspaces/:id". */
  path: string
  /** Only requests that carry these query values. */
  query?: Record<string, string>
  /** The first of the fitting requests that is hit; 1 by default. */
  nth?: number
  /** How many are hit from there on; 1 by default. */
  times?: number | 'always'
} & (
  | { do: 'status'; status: number; code?: string; message?: string; details?: unknown }
  /** With `after` the work is done at once and only its answer is late. */
  | { do: 'delay'; ms: number; after?: boolean }
  /** A delay that lasts until the fault is cleared: no test has to guess a duration. */
  | { do: 'hold'; after?: boolean }
  /** The connection breaks before anything is written, or after the write is stored. */
  | { do: 'cut-before' | 'cut-after' }
  /** The write is stored, and the answer is half a JSON text. */
  | { do: 'broken-body' }
  /**
   * After so many events of a stream, in the middle of whatever it tells, the connection breaks ("cut") or closes in
   * good order ("end"); a held stream goes on when the fault is cleared.
   */
  | { do: 'cut-stream' | 'end-stream' | 'hold-stream'; afterEvents: number }
)

export interface StreamFaults {
  isHeldAfter(sent: number): boolean
  /** Once this gives an ending, no event is sent any more. */
  endingAfter(sent: number): 'cut' | 'end' | undefined
}

/** Thrown through the pipeline when the connection is to break. */
export class ConnectionCut extends Error {}

interface Armed {
  fault: Fault
  seen: number
  waiting: Set<() => void>
  cleared: boolean
}

function wait(armed: Armed, ms?: number) {
  if (armed.cleared) return
  return new Promise<void>((resolve) => {
    const finish = () => {
      clearTimeout(timer)
      armed.waiting.delete(finish)
      resolve()
    }
    const timer = ms === undefined ? undefined : setTimeout(finish, ms)
    armed.waiting.add(finish)
  })
}

function statusAnswer({ status, code, message = PLATFORM_COPY.broken, details }: Extract<Fault, { do: 'status' }>) {
  if (status === 429) return failure(status, code ?? 'RATE_LIMITED', message, { details }, { 'Retry-After': '30' })
  return failure(status, code ?? 'INTERNAL_ERROR', message, { details })
}

export class Faults {
  readonly #armed = new Map<number, Armed>()
  #lastId = 0

  add(fault: Fault) {
    this.#armed.set(++this.#lastId, { fault, seen: 0, waiting: new Set(), cleared: false })
    return this.#lastId
  }

  /** Removes one fault or all, and lets the requests that they hold go on. */
  clear(only?: number) {
    for (const [id, armed] of this.#armed) {
      if (only !== undefined && id !== only) continue
      this.#armed.delete(id)
      armed.cleared = true
      for (const finish of armed.waiting) finish()
    }
  }

  /** Counts the request against every fault, and gives what the faults that hit do before and after its work. */
  meet(method: string, segments: string[], query: Record<string, string>) {
    const hits = [...this.#armed.values()].filter((armed) => {
      const { path, nth = 1, times = 1, ...fault } = armed.fault
      const fits =
        (fault.method?.toUpperCase() ?? method) === method &&
        bindPattern(path, segments) &&
        Object.entries(fault.query ?? {}).every(([name, value]) => query[name] === value)
      return fits && ++armed.seen >= nth && (times === 'always' || armed.seen < nth + times)
    })

    const pause = async (after: boolean) => {
      for (const armed of hits) {
        const { fault } = armed
        if (fault.do === 'delay' && !!fault.after === after) await wait(armed, fault.ms)
        if (fault.do === 'hold' && !!fault.after === after) await wait(armed)
      }
    }

    const hitAfter = (sent: number, kind: Fault['do']) =>
      hits.find(({ fault }) => fault.do === kind && 'afterEvents' in fault && sent >= fault.afterEvents)

    return {
      stream: {
        isHeldAfter: (sent) => hitAfter(sent, 'hold-stream')?.cleared === false,
        endingAfter: (sent) => (hitAfter(sent, 'cut-stream') && 'cut') || (hitAfter(sent, 'end-stream') && 'end'),
      } satisfies StreamFaults,
      /** An answer given in place of the work, if any. */
      async before() {
        await pause(false)
        for (const { fault } of hits) {
          if (fault.do === 'cut-before') throw new ConnectionCut()
          if (fault.do === 'status') return statusAnswer(fault)
        }
      },
      async after(answer: PlainAnswer): Promise<PlainAnswer> {
        await pause(true)
        if (hits.some(({ fault }) => fault.do === 'cut-after')) throw new ConnectionCut()
        if (!hits.some(({ fault }) => fault.do === 'broken-body')) return answer
        return { ...answer, body: answer.body.slice(0, answer.body.length >> 1) }
      },
    }
  }
}
