import { isRequestCanceled } from '../errors/app-error'
import { createErrorGate, MAX_TEXT_LENGTH } from './events'
import { track } from './tracker'

/** An error caught by the page-head script: kind, message, source, line, column. */
export interface EarlyError {
  k: 'error' | 'unhandledrejection'
  m: string
  s?: string
  l?: number
  c?: number
}

declare global {
  interface Window {
    __vorlaEarlyErrors?: EarlyError[]
    __vorlaErrorsClaimed?: boolean
  }
}

interface ClientError {
  kind: EarlyError['k'] | 'boundary'
  message: string
  source?: string
  line?: number
  col?: number
}

const STACK_PLACE = /((?:https?:)?\/\/[^\s)]+):(\d+):(\d+)/

// The gate passes ten errors in a page load, which bounds the list of lines as well.
const isNews = createErrorGate(10)
const recentLines: string[] = []
let isInstalled = false

function fileNameOf(address: string) {
  const [path = ''] = address.split(/[?#]/)
  return (path.split('/').at(-1) || path).slice(0, 120)
}

function reportClientError({ kind, message: text, source: address, line, col }: ClientError) {
  try {
    const message = String(text || 'unknown').slice(0, MAX_TEXT_LENGTH)
    if (!isNews(`${kind}:${message}`)) return
    const source = address ? fileNameOf(address) : undefined
    const time = new Date().toISOString().slice(11, 19)
    recentLines.push(`${time} ${kind} ${message}${source ? ` @${source}:${line ?? ''}` : ''}`)
    track('client_error', { message, kind, source, line, col })
  } catch {}
}

/** One line for each error of this page load, oldest first: what a support request attaches. */
export const recentClientErrors = (): string[] => [...recentLines]

function describeReason(reason: unknown) {
  if (reason instanceof Error) return `${reason.name}: ${reason.message}`
  if (typeof reason === 'string') return reason
  try {
    return JSON.stringify(reason) ?? String(reason)
  } catch {
    return String(reason)
  }
}

/** Takes over from the page-head script: replays what it caught, then listens for the rest of the page's life. */
export function installClientErrorReporter() {
  if (isInstalled) return
  isInstalled = true

  window.__vorlaErrorsClaimed = true
  for (const { k, m, s, l, c } of window.__vorlaEarlyErrors ?? []) {
    reportClientError({ kind: k, message: m, source: s, line: l, col: c })
  }
  window.__vorlaEarlyErrors = []

  window.addEventListener('error', (event) => {
    if (!(event instanceof ErrorEvent)) return
    const message = event.message || (event.error instanceof Error && event.error.message) || 'Script error'
    reportClientError({ kind: 'error', message, source: event.filename, line: event.lineno, col: event.colno })
  })
  window.addEventListener('unhandledrejection', ({ reason }) => {
    if (isRequestCanceled(reason)) return
    reportClientError({ kind: 'unhandledrejection', message: describeReason(reason) })
  })
}

export function reportBoundaryError({ name, message, digest, stack }: Error & { digest?: string }) {
  const [, source, line, col] = STACK_PLACE.exec(stack ?? '') ?? []
  reportClientError({
    kind: 'boundary',
    message: `${name && name !== 'Error' ? `${name}: ` : ''}${message}${digest ? ` (digest ${digest})` : ''}`,
    ...(source && { source, line: Number(line), col: Number(col) }),
  })
}
