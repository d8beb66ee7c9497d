import { AppError, type ErrorContext, isAppError } from '../errors/app-error'
import { ERROR_COPY } from '../errors/error-copy'
import { isRecord } from '../is-record'
import { logger } from '../logger'
import { updateSubscription } from '../workspace/update-subscription'
import { selectedWorkspaceId } from '../workspace/workspace-store'
import { isBrowserOffline, useConnectionStore } from './connection-store'
import { type ApiEnvelope, isFailureEnvelope, type Pagination } from './envelope'
import { formatError } from './format-error'
import { type HttpAnswer, type HttpOptions, type HttpRequest, sendHttp } from './http'
import { platformHeaders } from './platform-headers'
import { authorizedHeaders, rememberSender } from './sender'
import { forceSignOut, renewAfterUnauthorized, TOKEN_REFRESH_PATH, wasAdopted } from './token-refresh'

export interface RequestConfig extends Omit<HttpOptions, 'responseType'> {
  /** A failure shows no global toast, fires no "api:error" and leaves the connection state alone. */
  _silent?: boolean
  /** Silent only when the failure has one of these statuses. */
  _silentStatuses?: number[]
  /** Sends no bearer token. */
  _skipAuth?: boolean
  /** It is no GET, but changes nothing that any screen shows. */
  _changesNothing?: boolean
  /** The business that the request is about, when that may not be the selected one. */
  _workspaceId?: string
}

/** The config of a request whose failure the caller words itself. */
export const SILENT = { _silent: true } as const

/** The phone app's offline engine keeps the answers of reads and gives them back when the network fails. */
export interface OfflineHandlers {
  store(url: string, params: object | undefined, body: unknown): unknown
  /** Resolves with nothing when no answer is kept. */
  read(url: string, params: object | undefined): Promise<unknown>
}

type ApiRequest = HttpRequest & RequestConfig & { _retry?: boolean }

/** A 401 from these is an ordinary refusal, not a dead token. */
const AUTH_EXEMPT_PATHS = ['/auth/verify', TOKEN_REFRESH_PATH, '/v2/auth/support-login']

const SILENT_ENDPOINTS = [
  '/v2/auth/support-login',
  '/agent/capabilities',
  '/agent/plans/',
  '/agent/plans?',
  '/agent/suggestions',
  '/agent/chips',
  '/feedback',
]

type WriteRunner = <Answer>(path: string, write: () => Promise<Answer>) => Promise<Answer>

let offlineHandlers: OfflineHandlers | null = null
let runWrite: WriteRunner = (_, write) => write()

export function setOfflineHandlers(handlers: OfflineHandlers | null) {
  offlineHandlers = handlers
}

/** `changes.ts` sees every write through this. The sign-in page does without it. */
export function setWriteRunner(runner: WriteRunner) {
  runWrite = runner
}

window.addEventListener('online', () => useConnectionStore.getState().setConnected())
window.addEventListener('offline', () => useConnectionStore.getState().setOffline())

const isAmong = (paths: string[], { url }: ApiRequest) => paths.some((path) => url.includes(path))

const hasOfflineCopies = ({ method, responseType }: ApiRequest) => method === 'get' && responseType !== 'blob'

function isSilent(request: ApiRequest, status = 0) {
  const isWorkspaceOnlineNotSetup = status === 402 && request.url.includes('/online')
  return Boolean(
    request._silent ||
      request._silentStatuses?.includes(status) ||
      isAmong(SILENT_ENDPOINTS, request) ||
      isWorkspaceOnlineNotSetup,
  )
}

function silenced(error: unknown) {
  return isAppError(error) ? new AppError(error.message, { ...error, silent: true }) : error
}

async function keepOfflineCopy(request: ApiRequest, body: unknown) {
  if (!hasOfflineCopies(request) || !isRecord(body) || isFailureEnvelope(body)) return
  try {
    await offlineHandlers?.store(request.url, request.params, body)
  } catch (error) {
    logger.error(error)
  }
}

async function readOfflineCopy(request: ApiRequest): Promise<HttpAnswer | null> {
  try {
    const body = hasOfflineCopies(request) && (await offlineHandlers?.read(request.url, request.params))
    return body ? { ok: true, status: 200, headers: new Headers(), body } : null
  } catch {
    return null
  }
}

function noteLostConnection() {
  const { setOffline, setServerUnreachable } = useConnectionStore.getState()
  if (isBrowserOffline()) setOffline()
  else setServerUnreachable()
}

/** Resolves with a 2xx answer or an offline copy. The order of the checks decides which failure wins. */
async function exchange(request: ApiRequest, context: ErrorContext): Promise<HttpAnswer> {
  const sender = request._skipAuth ? null : rememberSender()
  const headers = { ...request.headers, ...(sender ? authorizedHeaders() : platformHeaders()) }
  const answer = await sendHttp({ ...request, headers })
  sender?.assertStillSignedIn()

  if (answer?.ok) {
    useConnectionStore.getState().setConnected()
    void keepOfflineCopy(request, answer.body)
    return answer
  }

  const { url } = request
  const silent = isSilent(request, answer?.status)
  const isNetworkError = !answer || isBrowserOffline()
  if (isNetworkError && !silent) noteLostConnection()

  if (!answer || (isNetworkError && answer.status !== 401)) {
    const copy = await readOfflineCopy(request)
    sender?.assertStillSignedIn()
    if (copy) return copy
    const facts = { code: 'NETWORK_ERROR', statusCode: answer?.status, context, isNetworkError, silent }
    throw new AppError(ERROR_COPY.noConnection, facts)
  }

  if (answer.status === 401 && !isNetworkError && !isAmong(AUTH_EXEMPT_PATHS, request)) {
    if (request._retry && !wasAdopted(sender?.token)) {
      logger.log('🔴 [ApiClient] 401 after retry - logging out', { url })
      forceSignOut()
      throw formatError(request, answer, { context, silent: true })
    }
    await renewAfterUnauthorized(sender?.token ?? null).catch((error) => {
      // It knows no request, so nobody could tell that a mere read had failed.
      throw silent || request.method === 'get' ? silenced(error) : error
    })
    sender?.assertStillSignedIn()
    return exchange({ ...request, _retry: true }, context)
  }

  if (answer.status === 401) logger.warn('⚠️ [ApiClient] 401 detected but skipping logout for:', { url })
  if (answer.status === 429) logger.warn('⚠️ [ApiClient] 429 rate limited:', { url })
  throw formatError(request, answer, { context, silent, isNetworkError })
}

function contextOf({ url, method, _workspaceId }: ApiRequest) {
  return { url, method, selectedWorkspaceId: _workspaceId ?? selectedWorkspaceId() }
}

async function requestEnvelope<Data>(request: ApiRequest): Promise<ApiEnvelope<Data>> {
  const context = contextOf(request)
  const answer = await exchange(request, context)
  if (answer.body === null && request.method === 'delete') return { success: true }

  // A 2xx status alone proves nothing: the body may refuse, be cut short, or be a Wi-Fi's sign-in page.
  if (!isRecord(answer.body) || answer.body.success === false) {
    throw formatError(request, answer, { context, silent: isSilent(request) })
  }

  const envelope = answer.body as unknown as ApiEnvelope<Data>
  const { subscription } = envelope
  if (subscription) void updateSubscription(context.selectedWorkspaceId, (store) => store.setSubscription(subscription))
  return envelope
}

/** Those that have no answer yet. */
const openWrites = new Set<Promise<unknown>>()

function noted<Answer>(request: ApiRequest, send: () => Promise<Answer>) {
  if (request.method === 'get' || request._changesNothing) return send()
  const write: Promise<Answer> = runWrite(request.url, send).finally(() => openWrites.delete(write))
  openWrites.add(write)
  return write
}

export const allWritesAnswered = () => Promise.allSettled(openWrites)

const requestData = <Data>(request: ApiRequest) =>
  noted(request, async () => (await requestEnvelope<Data>(request)).data as Data)

const requestBody = <Body>(request: ApiRequest) =>
  noted(request, async () => (await exchange(request, contextOf(request))).body as Body)

/**
 * The one REST client. Paths are relative to the API's base URL. Every operation rejects with an `AppError`,
 * or with an "AbortError" when its signal cancelled it.
 */
export const apiClient = {
  get: <Data = unknown>(url: string, config?: RequestConfig) => requestData<Data>({ ...config, method: 'get', url }),

  async getPaginated<Data = unknown>(
    url: string,
    config?: RequestConfig,
  ): Promise<{ data: Data; pagination: Pagination | null }> {
    const { data, pagination } = await requestEnvelope({ ...config, method: 'get', url })
    return { data: data as Data, pagination: pagination ?? null }
  },

  getBlob: (url: string, config?: RequestConfig) =>
    requestBody<Blob>({ ...config, method: 'get', url, responseType: 'blob' }),

  post: <Data = unknown>(url: string, body?: unknown, config?: RequestConfig) =>
    requestData<Data>({ ...config, method: 'post', url, body }),

  /** The whole body of a 2xx answer, even when it is a failure envelope. */
  postRaw: <Body = unknown>(url: string, body?: unknown, config?: RequestConfig) =>
    requestBody<Body>({ ...config, method: 'post', url, body }),

  put: <Data = unknown>(url: string, body?: unknown, config?: RequestConfig) =>
    requestData<Data>({ ...config, method: 'put', url, body }),

  patch: <Data = unknown>(url: string, body?: unknown, config?: RequestConfig) =>
    requestData<Data>({ ...config, method: 'patch', url, body }),

  delete: <Data = void>(url: string, config?: RequestConfig & { body?: unknown }) =>
    requestData<Data>({ ...config, method: 'delete', url }),
}
