import type { z } from 'zod'
import type { Moment } from './platform/clock'
import type { ControlCommands, TestDevice } from './platform/control'
import type { Fault } from './platform/faults'
import { bindPattern, type Command, segmentsOf } from './platform/route'
import { SAMPLE } from './seed/sample'

/** Steers a server that was started with `control`. */
export function controlClient(origin: string) {
  async function send<Name extends keyof ControlCommands>(name: Name, ...values: Parameters<ControlCommands[Name]>) {
    const response = await fetch(`${origin}/__control/${name}`, { method: 'POST', body: JSON.stringify(values) })
    if (!response.ok) throw new Error(`Control command ${name} failed: ${await response.text()}`)
    return ((await response.json()) as { result: ReturnType<ControlCommands[Name]> }).result
  }

  return {
    /** An area's own command, in business A unless another is named. A refusal is thrown, with its code in the text. */
    async run<Input extends z.ZodObject, Result>(
      { name }: Command<Input, Result>,
      input: z.input<Input>,
      workspaceId: string = SAMPLE.businessA.id,
    ): Promise<Result> {
      const address = `${origin}/__commands/${encodeURIComponent(workspaceId)}/${name}`
      const response = await fetch(address, { method: 'POST', body: JSON.stringify(input) })
      if (!response.ok) throw new Error(`Command ${name} failed: ${await response.text()}`)
      return ((await response.json()) as { result: Result }).result
    },

    /** Back to the seed and the starting moment, with no sessions, faults or noted requests. */
    reset: () => send('reset'),

    /** `clear` removes this fault and lets the requests that it holds go on. */
    async fault(fault: Fault) {
      const id = await send('addFault', fault)
      return { clear: () => send('clearFaults', id) }
    },
    clearFaults: () => send('clearFaults'),

    now: () => send('now'),
    setClock: (moment: Moment) => send('setClock', moment),
    advance: (ms: number) => send('advance', ms),

    /** The code last sent to a phone. */
    codeFor: (phone: string) => send('codeFor', phone),
    /** For "/support-login#code=…": signs in as the workspace's owner, once, within 10 minutes. */
    supportCode: (workspaceId: string) => send('supportCode', workspaceId),
    /** A token pair without the code step. */
    signIn: (phone: string, device: TestDevice = {}) => send('signIn', phone, device),
    /** As if the account had signed out everywhere from another device. */
    endSessions: (phone: string) => send('endSessions', phone),
    /** For the tokens issued from now on. */
    setAccessTokenLife: (seconds: number) => send('setAccessTokenLife', seconds),
    /** Every access token is dead at once; the sessions can still refresh. */
    expireAccessTokens: () => send('expireAccessTokens'),

    /** What the API was asked, in order of arrival: all of it, or what fits "POST /orders/:id/items". */
    async requests(fitting?: `${string} /${string}`) {
      const requests = await send('requests')
      if (!fitting) return requests
      const [method, pattern = ''] = fitting.split(' ')
      return requests.filter((seen) => seen.method === method && bindPattern(pattern, segmentsOf(seen.path) ?? []))
    },
    clearRequests: () => send('clearRequests'),
    /** What was asked, since the last call, that no route answers. */
    takeUnrouted: () => send('takeUnrouted'),
    /** The analytics events received. */
    events: () => send('events'),
  }
}

export type ControlClient = ReturnType<typeof controlClient>
