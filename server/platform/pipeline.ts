/*
 * Carries a request from the Node socket to its answer: read the body, find the route, admit the
 * caller, reserve the idempotency key, meet any fault, settle due work, then run the handler in a
 * transaction. Refusals and crashes become answers on the way out, whereas a `ConnectionCut`
 * passes through to the outermost function, which breaks the connection. `runtime.life` is
 * compared after waits, so work begun before a reset does not touch the new data.
 */
import type { IncomingMessage } from 'node:http'
import type { HttpBindings } from '@hono/node-server'
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response'
import { members } from '../records/members'
import { type Answer, failure, PLATFORM_COPY, type PlainAnswer, Refusal, refuse } from './answers'
import { ConnectionCut } from './faults'
import { JSON_LIMIT, readBytes, readInput, readJson, UPLOAD_LIMIT } from './input'
import { enterWorkspace, findRecord } from './roles'
import { createRouteFinder, type Route, segmentsOf } from './route'
import type { Runtime, SeenRequest } from './runtime'
import { type Kind, workspaceIdOf } from './store'
import { openStream } from './streams'
import { authenticate, isSessionLive } from './tokens'

// Browsers quietly repeat a request whose kept-alive connection just closes. Two lengths fail it for good.
const UNREADABLE_ANSWER = 'HTTP/1.1 200 OK\r\nContent-Length: 1\r\nContent-Length: 2\r\n\r\n'

/**
 * `query` and `body` are still unchecked here; `handle` puts them through the route's schemas.
 */
interface Call {
  route: Route
  params: Record<string, string>
  query: Record<string, string>
  body: unknown
  bytes: Uint8Array
  header(name: string): string | undefined
  /** Breaks the connection under an answer that has begun. */
  cut(): void
}

/**
 * The answer's own headers come last, so a route can replace `no-store`.
 */
export function responseOf({ status, headers, body }: PlainAnswer) {
  return new Response(body as BodyInit, { status, headers: { 'Cache-Control': 'no-store', ...headers } })
}

/** Who is calling, in which workspace and about which record; refuses whoever may not. */
function admit({ store, clock }: Runtime, { route, params, query, body, header }: Call) {
  const caller = route.need === 'public' ? undefined : authenticate(store, header('Authorization'), clock.now())
  // Looked up before the workspace is entered, because the record's business is one of the places
  // that name it.
  const record = route.record && findRecord(store, route.record, params.id, params.workspaceId)
  if (!caller || route.need === 'public' || route.need === 'account') {
    return { ...caller, record, workspace: undefined, member: undefined }
  }
  const place = enterWorkspace(store, caller.account.id, route.need, [
    params.workspaceId,
    route.record && record && workspaceIdOf(route.record, record),
    query.workspaceId,
    (body as { workspaceId?: unknown } | null)?.workspaceId,
  ])
  // Bound to the admitted workspace: an id from another business is not found, even if the caller
  // belongs there too.
  const find = <T>(kind: Kind<T>, id: string) => findRecord(store, kind, id, place.workspace.id)
  return { ...caller, ...place, record, find }
}

export function settleDue({ store, clock, areas }: Runtime, workspaceId: string) {
  // One transaction spans all areas, so a failure in one undoes the due work of the others.
  store.transaction(() => {
    for (const area of areas) area.settleDue?.(store, workspaceId, clock.now())
  })
}

function handle(runtime: Runtime, call: Call) {
  const { route, params, bytes, header } = call
  return route.handle({
    // Admitted anew: what was read before a wait, or before time did its work, may be out of date.
    ...admit(runtime, call),
    store: runtime.store,
    now: runtime.clock.now(),
    settings: runtime.settings,
    params,
    bytes,
    header,
    query: route.query && readInput(route.query, call.query),
    body: route.body && readInput(route.body, call.body),
  })
}

/** Serves `routes` below `prefix`, each request through the same steps. */
export function createPipeline(runtime: Runtime, routes: Route[], prefix: string) {
  const { store, clock, faults, keys } = runtime
  // Built once at the start, so two routes of one shape throw before any request is served.
  const findRoute = createRouteFinder(routes)

  function report(error: unknown, { method, pattern }: Pick<Route, 'method' | 'pattern'>) {
    console.error(`${method} ${pattern} failed:`, error)
  }

  function answerTo(error: unknown, route: Pick<Route, 'method' | 'pattern'>) {
    // A cut has no answer to give, so it must reach the outermost catch.
    if (error instanceof ConnectionCut) throw error
    if (error instanceof Refusal) return error.answer
    report(error, route)
    return failure(500, 'INTERNAL_ERROR', PLATFORM_COPY.broken)
  }

  async function run(call: Call, segments: string[]): Promise<PlainAnswer | Response> {
    const { route, header } = call
    const { life } = runtime
    const { account, session, workspace } = admit(runtime, call)
    const key = route.keyed && header('Idempotency-Key')
    // Stays outside the `try`: a duplicate refused here must not reach the `finally`, which would
    // free the key of the request still running. It also comes before `faults.meet`, so a
    // duplicate uses up no fault.
    const reservation = key ? keys.reserve(account?.id ?? '', [route.method, segments, workspace?.id], key) : undefined
    const fault = faults.meet(route.method, segments, call.query)

    let answer: Answer
    try {
      const faked = await fault.before()
      // The wait before this may have spanned a reset.
      if (life !== runtime.life) throw new ConnectionCut()
      if (workspace && !faked) settleDue(runtime, workspace.id)
      answer =
        faked ??
        reservation?.earlierAnswer() ??
        store.transaction(() => {
          const result = handle(runtime, call)
          // Stored in the transaction of the write itself, so a retry never finds one without the
          // other. Streams have no `status` and are not remembered.
          if ('status' in result) reservation?.remember(result)
          return result
        })
    } catch (error) {
      answer = answerTo(error, route)
    } finally {
      // Runs after the commit, so a retry meets either the running key or the stored answer.
      reservation?.release()
    }
    if ('status' in answer) return fault.after(answer)

    return openStream(runtime, answer, {
      faults: fault.stream,
      cut: call.cut,
      lastEventId: header('Last-Event-ID'),
      // Ends a stream after a reset, when the session ends or when the membership is removed. A
      // public stream has no session and ends only for the first reason.
      isAllowed: () =>
        life === runtime.life &&
        (!session || isSessionLive(store, session.id, clock.now())) &&
        (!session || !workspace || !!store.findUnique(members, session.accountId, workspace.id)),
      onError: (error) => report(error, route),
    })
  }

  async function answerRequest(incoming: IncomingMessage, seen: SeenRequest, header: Call['header']) {
    const segments = segmentsOf(seen.path)
    // The route is sought before the body is read, since it decides the size limit.
    const found = segments && findRoute(seen.method, segments)
    try {
      const bytes = await readBytes(incoming, found?.route.upload ? UPLOAD_LIMIT : JSON_LIMIT).catch((error) => {
        // A read that fails for another reason than size means the sender is gone, so no answer is
        // tried.
        throw error instanceof Refusal ? error : new ConnectionCut()
      })
      // Noted only now, so that a test which sees the request also finds its body, and its key and faults in force.
      if (runtime.keepsRequests) runtime.requests.push(seen)
      if (runtime.keepsRequests && !found) runtime.unrouted.push(`${seen.method} ${seen.path}`)
      if (!segments || !found) refuse(404, 'ROUTE_NOT_FOUND', PLATFORM_COPY.notFound)
      const body = found.route.upload ? undefined : readJson(bytes)
      if (bytes.length) seen.body = body
      const cut = () => incoming.socket.end()
      return await run({ ...found, query: seen.query, body, bytes, header, cut }, segments)
    } catch (error) {
      return answerTo(error, found?.route ?? { method: seen.method, pattern: '' })
    }
  }

  return async ({ incoming }: HttpBindings) => {
    // With the prefix `/api`, `/api/notes?page=2` gives the path `/notes` and `page` "2". If a
    // name is repeated in the query, its last value counts.
    const [, path = '', search] = /^([^?]*)(.*)$/.exec(incoming.url ?? '') ?? []
    const header = (name: string) => incoming.headers[name.toLowerCase()]?.toString()
    const seen: SeenRequest = {
      method: incoming.method ?? 'GET',
      path: path.slice(prefix.length),
      query: Object.fromEntries(new URLSearchParams(search)),
      idempotencyKey: header('Idempotency-Key'),
      status: null,
    }

    try {
      const answer = await answerRequest(incoming, seen, header)
      seen.status = answer.status
      return answer instanceof Response ? answer : responseOf(answer)
    } catch {
      seen.status = 0
      // Written to the socket directly, so the returned marker must tell the adapter to send
      // nothing more.
      incoming.socket.end(UNREADABLE_ANSWER)
      return RESPONSE_ALREADY_SENT
    }
  }
}
