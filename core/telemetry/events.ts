export type EventProps = Record<string, unknown>
export type ClientKind = 'android' | 'instagram' | 'ios_standalone' | 'web'

export interface TelemetryEvent {
  name: string
  ts: number
  anonId: string
  sessionId: string
  path: string
  workspaceId?: string
  props?: EventProps
}

export interface TelemetryBatch {
  source: 'kesh'
  /** Missing in the batches of the page-head script. */
  client?: ClientKind
  events: TelemetryEvent[]
}

export const MAX_TEXT_LENGTH = 300
const MAX_PROPS_BYTES = 2048
// Browsers refuse a beacon or a keep-alive request above 64 KB; the rest is room for the envelope.
const MAX_BATCH_BYTES = 60_000

const jsonBytes = (value: unknown) => new TextEncoder().encode(JSON.stringify(value)).length

export function isValidEventName(name: string): boolean {
  return /^[a-z][a-z0-9_]{2,63}$/.test(name)
}

export function cleanPath(path: string | null | undefined): string {
  return path?.split(/[?#]/)[0] || '/'
}

function isSendable(value: unknown) {
  if (typeof value === 'number') return Number.isFinite(value)
  return !['undefined', 'function', 'symbol'].includes(typeof value)
}

/** The properties as they may be sent; nothing when none is left or they are too large. */
export function fitProps(props: EventProps | null | undefined): EventProps | undefined {
  const entries = Object.entries(props ?? {})
    .filter(([, value]) => isSendable(value))
    .map(([key, value]) => [key, typeof value === 'string' ? value.slice(0, MAX_TEXT_LENGTH) : value])
  if (entries.length === 0) return undefined
  const fitted = Object.fromEntries(entries)
  try {
    return jsonBytes(fitted) <= MAX_PROPS_BYTES ? fitted : undefined
  } catch {
    return undefined
  }
}

export function detectClient(device: { userAgent: string; nativeApp: boolean; standalone: boolean }): ClientKind {
  if (device.nativeApp) return 'android'
  if (/\bInstagram\b/.test(device.userAgent)) return 'instagram'
  return device.standalone && /iPhone|iPad|iPod/.test(device.userAgent) ? 'ios_standalone' : 'web'
}

/** Consecutive batches of at most `size` events, each small enough for a beacon. */
export function chunkEvents<Item>(list: Item[], size = 50): Item[][] {
  const batches: Item[][] = []
  let batchBytes = 0
  for (const item of list) {
    const bytes = jsonBytes(item) + 1
    const batch = batches.at(-1)
    if (batch && batch.length < size && batchBytes + bytes <= MAX_BATCH_BYTES) {
      batch.push(item)
      batchBytes += bytes
    } else {
      batches.push([item])
      batchBytes = bytes
    }
  }
  return batches
}

/** Lets each key through once, and no more than `limit` keys in all. */
export function createErrorGate(limit = 10): (key: string) => boolean {
  const accepted = new Set<string>()
  return (key) => {
    if (accepted.size >= limit || accepted.has(key)) return false
    accepted.add(key)
    return true
  }
}

/** Lets each path through at most once in an interval. */
export function createPageViewGate(intervalMs = 30_000): (path: string, now: number) => boolean {
  const acceptedAt = new Map<string, number>()
  return (path, now) => {
    const last = acceptedAt.get(path)
    if (last !== undefined && now - last < intervalMs) return false
    acceptedAt.set(path, now)
    return true
  }
}
