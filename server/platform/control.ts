/*
 * Lets tests steer a running server: a request names a command and carries its arguments as a JSON
 * list, and the result or the error comes back as JSON. The commands work on the runtime's own
 * store, clock, faults and settings, so a change holds for the requests that follow.
 */
import type { IncomingMessage } from 'node:http'
import { accounts, ensureAccount } from '../records/accounts'
import { events } from '../records/events'
import { sessions, signInCodes } from '../records/sessions'
import { json } from './answers'
import type { Moment } from './clock'
import type { Fault } from './faults'
import { JSON_LIMIT, readBytes, readJson } from './input'
import type { Runtime } from './runtime'
import { issueSupportCode, openSession } from './tokens'

export interface TestDevice {
  client?: 'web' | 'android'
  userAgent?: string
  accessTokenSeconds?: number
}

/** What tests may do to a running server. `controlClient` is the other end. */
function controlCommands(runtime: Runtime) {
  const { store, clock, faults, settings, requests } = runtime
  return {
    reset: () => runtime.reset(),
    addFault: (fault: Fault) => faults.add(fault),
    clearFaults: (only?: number) => faults.clear(only),
    now: () => clock.now(),
    setClock: (moment: Moment) => clock.set(moment),
    // Counts from the clock's own reading, so an earlier shift is kept and repeated calls add up.
    advance: (ms: number) => clock.set(clock.now() + ms),
    codeFor(phone: string) {
      const sent = store.findUnique(signInCodes, phone)
      if (!sent) throw new Error('No code was sent to this phone')
      return sent.code
    },
    supportCode: (workspaceId: string) => store.transaction(() => issueSupportCode(store, workspaceId, clock.now())),
    signIn: (phone: string, { client = 'web', userAgent = '', ...ownSettings }: TestDevice) =>
      store.transaction(() => {
        const device = { accountId: ensureAccount(store, phone).id, client, userAgent, supportUntil: null }
        // A token life given with the device goes into a copy of the settings and leaves the
        // shared ones alone.
        return openSession({ store, settings: { ...settings, ...ownSettings }, now: clock.now() }, device)
      }),
    endSessions: (phone: string) =>
      store.transaction(() => {
        const accountId = store.findUnique(accounts, phone)?.id ?? ''
        for (const { id } of store.list(sessions, { accountId })) store.remove(sessions, id)
      }),
    setAccessTokenLife(seconds: number) {
      settings.accessTokenSeconds = seconds
    },
    expireAccessTokens: () =>
      store.transaction(() => {
        // The session records stay, unlike in `endSessions`; only their lists of tokens are
        // emptied.
        for (const session of store.list(sessions)) store.put(sessions, { ...session, accessTokens: [] })
      }),
    requests: () => requests,
    // Hands over the entries and empties the list in one step, so the next call gives only newer
    // ones.
    takeUnrouted: () => runtime.unrouted.splice(0),
    clearRequests() {
      // Emptied in place, because the runtime holds this same array.
      requests.length = 0
    },
    events: () => store.list(events).map(({ event }) => event),
  }
}

export type ControlCommands = ReturnType<typeof controlCommands>

/** The body is the list of the command's arguments. */
export function createControl(runtime: Runtime) {
  const commands = new Map(Object.entries(controlCommands(runtime))) as Map<string, (...values: unknown[]) => unknown>
  return async (name: string, request: IncomingMessage) => {
    try {
      const command = commands.get(name)
      if (!command) throw new Error('No such command')
      // A command that returns nothing answers "{}", since JSON drops an undefined result.
      return json(200, { result: command(...(readJson(await readBytes(request, JSON_LIMIT)) as unknown[])) })
    } catch (error) {
      return json(400, { error: String(error) })
    }
  }
}
