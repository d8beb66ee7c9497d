// Which data on the server has changed, and when, so that whatever shows it knows to read it again.
import { statusOf } from '../errors/app-error'
import { createListeners } from '../listeners'
import { onSignOut } from '../session/sign-out'
import { setWriteRunner } from './api-client'
import { isBrowserOffline, useConnectionStore } from './connection-store'
import { sendHttp } from './http'

/**
 * What a read is computed from, as the paths of the writes name it: "orders", "working-hours". An empty list follows
 * only a change of `ANYTHING`; null follows nothing.
 */
export type Sources = readonly string[] | null

/** For a change that does not say what it touched. */
export const ANYTHING = ['*']

/** No read is under way for longer. */
const READ_WITHIN_MS = 60_000
const RETRY_MS = { first: 2000, longest: 30_000 }
/** How often one change is told again: what never answers, while all else does, would be read for ever. */
const MOST_RETRIES = 8

const changedAt = new Map<string, number>()
let newestMoment = 0
let telling: ReturnType<typeof setTimeout> | undefined

/** Changes whose reads may have been lost with the line, or answered from a phone's old copies. */
const missed = new Set<string>()
let retryAfterMs = RETRY_MS.first
let retriesLeft = MOST_RETRIES
let retrying: ReturnType<typeof setTimeout> | undefined
let lastOldAnswerAt = 0
onSignOut(() => {
  missed.clear()
  clearTimeout(retrying)
  retrying = undefined
})

/** Tells that something has changed. Listeners compare `lastChangeOf` with the moment at which they last read. */
export const changes = createListeners()

/** A place in the order of reads and changes: the time, but always later than the last one. */
export const nextMoment = () => {
  newestMoment = Math.max(newestMoment + 1, performance.now())
  return newestMoment
}

export const lastChangeOf = (sources: Sources) =>
  sources ? Math.max(...ANYTHING.concat(sources).map((name) => changedAt.get(name) ?? 0)) : 0

/** Calls back after each change of the sources, with its moment. Returns the function that ends this. */
export function onChange(sources: Sources, follow: (changedAt: number) => void) {
  let seen = lastChangeOf(sources)
  return changes.add(() => {
    const last = lastChangeOf(sources)
    if (last > seen) follow(last)
    seen = last
  })
}

function allowRetries() {
  retryAfterMs = RETRY_MS.first
  retriesLeft = MOST_RETRIES
}

/** Told a little later, so that whoever made the change may first put its answer on screen, or leave the page. */
export function noteChange(names: readonly string[]) {
  allowRetries()
  tell(names)
}

function tell(names: Iterable<string>) {
  const now = nextMoment()
  for (const name of names) changedAt.set(name, now)
  clearTimeout(telling)
  telling = setTimeout(changes.tell)
}

/** Other refusals say that what is shown here is out of date, and a lost answer hides whether the write arrived. */
const changesNothing = (status = 0) => status >= 400 && status < 500 && status !== 404 && status !== 409

/** Whether the server is there for all that is on screen. One that is away is asked one thing, where a refusal will do. */
async function isServerBack() {
  if (useConnectionStore.getState().status === 'connected') return true
  const answer = await sendHttp({ method: 'get', url: '/v2/auth/me' })
  return answer !== null && answer.status < 500
}

async function tellMissed() {
  retryAfterMs = Math.min(2 * retryAfterMs, RETRY_MS.longest)
  const isBack = await isServerBack()
  retrying = undefined
  if (!isBack) return tellMissedLater()
  retriesLeft--
  tell(missed)
  missed.clear()
}

function tellMissedLater() {
  // The browser tells when it is online again. A server that does not answer has to be asked.
  if (missed.size > 0 && !isBrowserOffline() && !retrying) retrying = setTimeout(tellMissed, retryAfterMs)
}

/** What was drawn without the server may be hours old: all that is on screen is read again once it is back. */
export function noteOldAnswer() {
  const now = nextMoment()
  // A read that is never answered comes back sooner, each time that it is told to read again.
  if (now - lastOldAnswerAt > RETRY_MS.longest + READ_WITHIN_MS) allowRetries()
  lastOldAnswerAt = now
  if (retriesLeft > 0) for (const name of ANYTHING) missed.add(name)
  tellMissedLater()
}

useConnectionStore.subscribe(({ status }) => {
  if (status === 'offline') allowRetries()
  if (status !== 'connected' && retriesLeft > 0) {
    const since = nextMoment() - READ_WITHIN_MS
    for (const [name, at] of changedAt) if (at > since) missed.add(name)
  }
  tellMissedLater()
})

/** The steps of one save, each sent at once after the last, are told together. */
export async function noteWrite<Answer>(path: string, write: () => Promise<Answer>): Promise<Answer> {
  let names = path.split(/[/?]/)
  clearTimeout(telling)
  try {
    return await write()
  } catch (error) {
    if (changesNothing(statusOf(error))) names = []
    throw error
  } finally {
    noteChange(names)
  }
}

setWriteRunner(noteWrite)
