// The only code that touches window.history. Pages and overlays share one stack, kept in this shape:
// a page's entry, then the entries of its open overlays. A page never lies on top of overlay entries.

import { pathOf } from './resolve-page'

export interface DrawerHistoryEntry {
  drawerId: string
  type: 'drawer' | 'nested-drawer'
  timestamp: number
  /** The ids of the overlay entries between this one and the page, lowest first. */
  under: string[]
}

interface EntryState extends Partial<DrawerHistoryEntry> {
  /** Names the page's entry; its overlay entries carry the same key. */
  key: string
  usr: unknown
  /** The address of the page from which this one was pushed. */
  beneath?: string
}

export interface Place {
  key: string
  /** Path, query and fragment. */
  address: string
  /** What the caller of `push` or `replace` left with the entry. */
  usr: unknown
  arrival: 'load' | 'push' | 'replace' | 'pop'
  keepScroll?: boolean
}

export interface NavigateOptions {
  usr?: unknown
  /** False keeps the page where it is scrolled to. */
  scroll?: boolean
}

export interface HistoryMove {
  /** Made by the user or the browser, not by this module. */
  foreign: boolean
}

// A move to an entry that does not exist fires no event at all.
const MOVE_TIMEOUT_MS = 400
// Counted in ticks: while a slow phone is busy drawing, one long timer would run out ahead of the event.
const MOVE_TICK_MS = 50

function signal<Value = void>() {
  const listeners = new Set<(value: Value) => void>()
  return {
    on(listener: (value: Value) => void) {
      start()
      listeners.add(listener)
      return () => void listeners.delete(listener)
    },
    emit(value: Value) {
      for (const listener of [...listeners]) listener(value)
    },
  }
}

const placeChanged = signal<Place>()
const moved = signal<HistoryMove>()
const pushAllowed = signal()

let place: Place | undefined
let endOwnMove: (() => void) | null = null
const waiting: (() => void)[] = []
let tappedSinceForeignMove = true
/** The overlay entries that this document has pushed. */
const ownOverlays = new Set<string>()

/** Starts the key of an entry that the browser made, not the panel. */
const ENTRANCE = 'entrance-'

const newKey = () => Math.random().toString(36).slice(2, 10)
const currentAddress = () => window.location.pathname + window.location.search + window.location.hash

/** Entries made by the browser (first load, a typed fragment) get their key here. */
function entryState(): EntryState {
  if (typeof window.history.state?.key !== 'string') {
    window.history.replaceState({ key: ENTRANCE + newKey(), usr: null }, '')
  }
  return window.history.state
}

function readPlace(arrival: Place['arrival'], keepScroll?: boolean): Place {
  const { key, usr } = entryState()
  return { key, usr, address: currentAddress(), arrival, keepScroll }
}

function announce(arrival: Place['arrival'], keepScroll?: boolean) {
  const next = readPlace(arrival, keepScroll)
  if (next.key === place?.key && next.address === place.address) return
  place = next
  placeChanged.emit(next)
}

function runWaiting() {
  while (!endOwnMove && waiting.length > 0) waiting.shift()?.()
}

/** Runs `work` now, or after the move under way: a write during a move would land on the wrong entry. */
export function whenHistoryRests(work: () => void) {
  start()
  waiting.push(work)
  runWaiting()
}

function move(steps: number) {
  let waited = 0
  const timer = setInterval(() => {
    waited += MOVE_TICK_MS
    if (waited < MOVE_TIMEOUT_MS) return
    endOwnMove?.()
    runWaiting()
  }, MOVE_TICK_MS)
  endOwnMove = () => {
    clearInterval(timer)
    endOwnMove = null
  }
  window.history.go(steps)
}

function onPopState() {
  const foreign = !endOwnMove
  endOwnMove?.()
  if (foreign) tappedSinceForeignMove = false
  announce('pop')
  moved.emit({ foreign })
  leaveStaleOverlayEntries()
  runWaiting()
}

function onUserInput(event: Event) {
  // Browsers count neither made-up events nor Escape as the user's doing.
  if (tappedSinceForeignMove || event.isTrusted === false || (event as KeyboardEvent).key === 'Escape') return
  tappedSinceForeignMove = true
  pushAllowed.emit()
}

function start(): Place {
  if (place) return place
  place = readPlace('load')
  window.history.scrollRestoration = 'manual'
  window.addEventListener('popstate', onPopState)
  for (const type of ['pointerup', 'click', 'keydown']) window.addEventListener(type, onUserInput, true)
  leaveStaleOverlayEntries()
  return place
}

/** After a reload or the return from a payment, the overlays that owned the earlier document's entries are gone. */
function leaveStaleOverlayEntries() {
  const entry = currentOverlayEntry()
  if (entry && !ownOverlays.has(entry.drawerId) && !endOwnMove) move(-overlayDepth())
}

function overlayDepth() {
  const entry = currentOverlayEntry()
  return entry ? entry.under.length + 1 : 0
}

function isSameAddress(one: string, other: string) {
  const [a, b] = [one, other].map((address) => {
    const { pathname, search, hash } = new URL(address, window.location.href)
    return pathOf(pathname) + search + hash
  })
  return a === b
}

/** Moves, and runs `next` ahead of all else that waits. */
function moveThen(steps: number, next: () => void) {
  waiting.unshift(next)
  move(steps)
}

function navigate(address: string, replacing: boolean, { usr = null, scroll }: NavigateOptions = {}) {
  function rewrite(target: string) {
    const { key, beneath } = entryState()
    window.history.replaceState({ key, usr, beneath }, '', target)
    announce('replace', scroll === false)
  }

  function write() {
    const target = new URL(address, window.location.href).href
    const { beneath } = entryState()
    if (replacing && beneath && isSameAddress(target, beneath) && !isSameAddress(target, currentAddress())) {
      // Rewritten all the same: the entry may have changed its address since, between a back and a forward.
      moveThen(-1, () => rewrite(target))
    } else if (replacing || !mayPushEntry() || target === window.location.href) {
      rewrite(target)
    } else {
      window.history.pushState({ key: newKey(), usr, beneath: currentAddress() }, '', target)
      announce('push', scroll === false)
    }
  }

  whenHistoryRests(() => (overlayDepth() === 0 ? write() : moveThen(-overlayDepth(), write)))
}

export const currentPlace = start

/** Told only when the page's key or address changed, so overlays never redraw a page. */
export const onPlaceChange = placeChanged.on

export const push = (address: string, options?: NavigateOptions) => navigate(address, false, options)

/** Onto the address of the page beneath it steps back instead, or that page would lie in the history twice. */
export const replace = (address: string, options?: NavigateOptions) => navigate(address, true, options)

/** To the previous page, over whatever overlay entries lie on this one. */
export const back = () => whenHistoryRests(() => move(-overlayDepth() - 1))

/** True on the entry by which the tab came into the panel: a step back from it leads outside. */
export const isAtEntrance = () => currentPlace().key.startsWith(ENTRANCE)

/** The address of the page that led to this one. */
export const addressBeneath = () => entryState().beneath

export const historyLength = () => window.history.length

export function currentOverlayEntry(): DrawerHistoryEntry | null {
  const { drawerId, type = 'drawer', timestamp = 0, under = [] }: Partial<EntryState> = window.history.state ?? {}
  return typeof drawerId === 'string' ? { drawerId, type, timestamp, under } : null
}

/** Call inside `whenHistoryRests`, and only while `mayPushEntry`. */
export function pushOverlayEntry(entry: Omit<DrawerHistoryEntry, 'under'>) {
  const { key, usr, beneath } = entryState()
  const top = currentOverlayEntry()
  ownOverlays.add(entry.drawerId)
  window.history.pushState({ key, usr, beneath, ...entry, under: top ? [...top.under, top.drawerId] : [] }, '')
}

/** Moves over overlay entries (negative is back) without closing anything. Call inside `whenHistoryRests`. */
export const moveOverOverlayEntries = move

/** Told after every move through the history, once the new entry is current. */
export const onHistoryMove = moved.on

/**
 * Chromium's back button skips every entry that was pushed after a back press and before the next tap,
 * and the next back then leaves the panel. Until that tap nothing is pushed.
 */
export const mayPushEntry = () => tappedSinceForeignMove

export const onPushAllowed = pushAllowed.on
