// Gives every open overlay an entry in the browser's history, so that the back action closes it.
// Openings, closings and moves only change the list of layers; `align` alone brings the history in line.

import {
  currentOverlayEntry,
  currentPlace,
  type DrawerHistoryEntry,
  type HistoryMove,
  historyLength,
  mayPushEntry,
  moveOverOverlayEntries,
  onHistoryMove,
  onPlaceChange,
  onPushAllowed,
  pushOverlayEntry,
  whenHistoryRests,
} from '@/core/router/history'

export interface LayerOptions {
  order: number
  type: DrawerHistoryEntry['type']
  /** Stands for the page itself: it is asked only when no overlay is open. */
  guardsPage: boolean
  close: () => void
}

interface Layer extends LayerOptions {
  drawerId: string
  timestamp: number
  /** The page on which it may have an entry. */
  page: string
}

/** Long enough for overlays that close one after the other to leave in one move. */
const CLOSING_DELAY_MS = 80
const TAPS = ['click', 'keydown']

/** The last one answers the back action. */
let layers: Layer[] = []
/** The ids of this page's overlay entries, lowest first, with those that a move back left ahead of us. */
let trail: string[] = []
/** How many of them lie at or under the current entry. */
let depth = 0
let listening = false

const isOpen = (drawerId: string) => layers.some((layer) => layer.drawerId === drawerId)
/** A page that only replaces its query stays the same page. */
const currentPage = () => `${currentPlace().key} ${window.location.pathname}`

function readHistory() {
  const entry = currentOverlayEntry()
  const ids = entry ? [...entry.under, entry.drawerId] : []
  if (ids.some((id, index) => id !== trail[index])) trail = ids
  depth = ids.length
}

function forgetEntriesAhead() {
  readHistory()
  trail = trail.slice(0, depth)
}

function align() {
  readHistory()
  // Back over the entries of closed overlays, or forward to that of one that refused to close.
  const steps = trail.findLastIndex(isOpen) + 1 - depth
  if (steps !== 0) {
    const from = depth
    moveOverOverlayEntries(steps)
    whenHistoryRests(() => {
      if (depth === from) forgetEntriesAhead()
    })
    return
  }
  if (!mayPushEntry()) return
  for (const { drawerId, type, timestamp, page } of layers) {
    if (trail.includes(drawerId) || page !== currentPage()) continue
    pushOverlayEntry({ drawerId, type, timestamp })
    readHistory()
  }
}

function alignAfter(delay: number) {
  setTimeout(() => whenHistoryRests(align), delay)
}

function onMove({ foreign }: HistoryMove) {
  const from = depth
  readHistory()
  if (foreign && trail.slice(depth, from).some(isOpen)) layers.at(-1)?.close()
  alignAfter(0)
}

/**
 * The old page stays drawn until the new one's code is there, and its layers must leave no entry on the
 * new one. What is still open at the next tap belongs to the frame and gets an entry again.
 */
function adoptLayers() {
  for (const type of TAPS) window.removeEventListener(type, adoptLayers, true)
  for (const layer of layers) layer.page = currentPage()
  alignAfter(CLOSING_DELAY_MS)
}

function listen() {
  if (listening) return
  listening = true
  onHistoryMove(onMove)
  onPushAllowed(() => alignAfter(CLOSING_DELAY_MS))
  onPlaceChange(() => {
    forgetEntriesAhead()
    alignAfter(0)
    if (layers.length > 0) for (const type of TAPS) window.addEventListener(type, adoptLayers, true)
  })
}

/** Adds an open overlay; the returned function tells that it has closed. */
export function openLayer(options: LayerOptions) {
  listen()
  const timestamp = Date.now()
  const drawerId = `${options.type}-${timestamp}-${Math.random().toString(36).slice(2, 11)}`
  const layer = { ...options, drawerId, timestamp, page: currentPage() }
  layers = [...layers, layer].sort((a, b) => Number(b.guardsPage) - Number(a.guardsPage) || a.order - b.order)
  alignAfter(0)
  return () => {
    layers = layers.filter((other) => other !== layer)
    alignAfter(CLOSING_DELAY_MS)
  }
}

/** Does to the newest overlay what a move back would do. False when none is open. */
export function closeNewestOverlay() {
  const newest = layers.at(-1)
  if (!newest || newest.guardsPage) return false
  newest.close()
  return true
}

/** False when the tab's history holds nothing but this page and the entries of its overlays. */
export const historyHoldsOtherPages = () => historyLength() - trail.length > 1

/** Whether the current entry is one that is about to go, if the newest overlay is closing now. */
function isOnClosingEntry(drawerId: string) {
  const newest = layers.at(-1)
  return !isOpen(drawerId) || (newest?.drawerId === drawerId && !newest.guardsPage)
}

/** Runs `callback` once, never at once: when the sheet that is closing has lost its entry, or after `longestWait`. */
export function afterSheetClosed(callback: () => void, longestWait = 600) {
  const drawerId = currentOverlayEntry()?.drawerId
  if (!drawerId || !isOnClosingEntry(drawerId)) {
    setTimeout(callback)
    return
  }
  const finish = () => {
    stopListening()
    clearTimeout(timer)
    setTimeout(callback)
  }
  const timer = setTimeout(finish, longestWait)
  const stopListening = onHistoryMove(() => {
    if (currentOverlayEntry()?.drawerId !== drawerId) finish()
  })
}
