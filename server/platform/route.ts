import type { z } from 'zod'
import type { Account } from '../records/accounts'
import type { Member } from '../records/members'
import type { Session } from '../records/sessions'
import type { Workspace } from '../records/workspaces'
import type { Answer } from './answers'
import type { Kind, Store, Stored } from './store'

export interface Settings {
  origin: string
  outsideOrigin: string
  /** The code of every sign-in; a random one each time when absent. */
  signInCode?: string
  accessTokenSeconds: number
  log: (line: string) => void
}

/** "admin" admits the owner too. */
export type Need = 'public' | 'account' | 'member' | 'admin' | 'owner'

export interface RouteOptions {
  /** From "member" up the workspace is `:workspaceId` of the path, else that of `record`, else of query or body. */
  need: Need
  /** Honours "Idempotency-Key": a repeat gets the first answer and writes nothing. */
  keyed?: boolean
  /** The kind that `:id` of the path names; the handler gets it as `record`. Missing or deleted is 404. */
  record?: Kind<object>
  /** What does not fit these is refused with 400 VALIDATION_ERROR. */
  body?: z.ZodType
  query?: z.ZodType
  /** The body is not JSON; the handler reads `bytes`. */
  upload?: boolean
}

export interface PublicContext {
  store: Store
  /** Epoch milliseconds of the server's clock. */
  now: number
  settings: Settings
  bytes: Uint8Array
  header(name: string): string | undefined
}

export interface AccountContext extends PublicContext {
  account: Stored<Account>
  session: Stored<Session>
}

export interface WorkspaceContext extends AccountContext {
  workspace: Stored<Workspace>
  /** The caller's membership. */
  member: Stored<Member>
  /** A record of this workspace by an id that the caller sent. Missing, deleted or another's is the kind's 404. */
  find<T>(kind: Kind<T>, id: string): Stored<T>
}

type ParamNames<Path> = Path extends `${string}:${infer Name}/${infer Rest}`
  ? Name | ParamNames<Rest>
  : Path extends `${string}:${infer Name}`
    ? Name
    : never

type Context<Path, Options extends RouteOptions> = (Options['need'] extends 'public'
  ? PublicContext
  : Options['need'] extends 'account'
    ? AccountContext
    : WorkspaceContext) & {
  params: Record<ParamNames<Path>, string>
  body: Options extends { body: z.ZodType } ? z.output<Options['body']> : undefined
  query: Options extends { query: z.ZodType } ? z.output<Options['query']> : undefined
  record: Options extends { record: Kind<infer T> } ? Stored<T> : undefined
}

export interface Route extends RouteOptions {
  method: string
  pattern: string
  handle(context: object): Answer
}

export type CommandContext<Input> = Pick<WorkspaceContext, 'store' | 'now' | 'settings' | 'workspace' | 'find'> & {
  input: Input
}

export interface Command<Input extends z.ZodObject = z.ZodObject, Result = unknown> {
  /** In kebab-case, as a person types it: "book-online". */
  name: string
  /** One sentence for the list of `npm run control`. */
  about: string
  input: Input
  run(context: CommandContext<z.output<Input>>): Result
}

export interface Area {
  /** Under "/api" of the panel's origin. */
  routes: Route[]
  /** On the second origin, for what lives outside the panel: booking page, object storage, gateway page. */
  outsideRoutes?: Route[]
  /** For tests (`control.run`) and for a person running the demo (`npm run control`). */
  commands?: Command[]
  /** Does what time alone does to a workspace; runs before each request about it. */
  settleDue?(store: Store, workspaceId: string, now: number): void
}

/** A handler is synchronous and runs in one transaction: when it throws, nothing of it is stored. */
export function route<
  Path extends `${'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE'} /${string}`,
  const Options extends RouteOptions,
>(address: Path, options: Options, handle: (context: Context<Path, Options>) => Answer): Route {
  const [method = '', pattern = ''] = address.split(' ')
  return { ...options, method, pattern, handle }
}

/**
 * Something that the world outside does to a business: a customer books online, the support team answers. Like a
 * handler it runs after `settleDue` in one transaction, and may `refuse`. Its result travels as JSON.
 */
export const command = <Input extends z.ZodObject, Result>(
  name: string,
  options: Pick<Command<Input>, 'about' | 'input'>,
  run: Command<Input, Result>['run'],
): Command<Input, Result> => ({ name, ...options, run })

/** Split first, then decoded, so that an encoded slash stays inside its segment. Null for a malformed escape. */
export function segmentsOf(rawPath: string) {
  try {
    return rawPath.split('/').filter(Boolean).map(decodeURIComponent)
  } catch {
    return null
  }
}

/** The values of a pattern's `:names`, or null when the path does not fit. */
export function bindPattern(pattern: string, segments: string[]) {
  const pieces = pattern.split('/').filter(Boolean)
  if (pieces.length !== segments.length) return null
  const params: Record<string, string> = {}
  for (const [index, piece] of pieces.entries()) {
    const segment = segments[index] ?? ''
    if (piece.startsWith(':')) params[piece.slice(1)] = segment
    else if (piece !== segment) return null
  }
  return params
}

/** A fixed segment wins over a parameter, so "/orders/unclosed" and "/orders/:id" may stand in any order. */
export function createRouteFinder(routes: Route[]) {
  const shapes = new Map<string, Route>()
  for (const candidate of routes) {
    const shape = `${candidate.method} ${candidate.pattern.replace(/:[^/]+/g, '~')}`
    if (shapes.has(shape)) throw new Error(`Two routes answer ${candidate.method} ${candidate.pattern}`)
    shapes.set(shape, candidate)
  }
  // "~" sorts after every letter of a path.
  const ordered = [...shapes].sort(([a], [b]) => (a < b ? -1 : 1)).map(([, candidate]) => candidate)

  return (method: string, segments: string[]) => {
    for (const candidate of ordered) {
      const params = candidate.method === method && bindPattern(candidate.pattern, segments)
      if (params) return { route: candidate, params }
    }
    return null
  }
}
