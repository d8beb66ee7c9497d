/*
 * Plays one signed-in member who talks to the assistant over HTTP, so that tests can write a
 * conversation in a few lines. Calls that answer with a stream go through open, and hear then
 * moves the platform's clock and reads the events to their end; the other calls use the platform's
 * client. The calls share one session path, which is made at the start and replaced by kickOff.
 */
import { MINUTE } from '../platform/clock'
import { newId } from '../platform/ids'
import { SAMPLE } from '../seed/sample'
import type { testPlatform } from '../testing'

// biome-ignore lint/suspicious/noExplicitAny: tests read events as loosely as JSON is
type Told = { event: string; data: any }

/**
 * Waits for the body to end, so the clock must be moved first if a turn is not to take its real
 * time. A body without event and data lines gives an empty list, and a connection that breaks
 * makes this reject.
 */
export async function eventsOf(response: Response): Promise<Told[]> {
  const blocks = (await response.text()).matchAll(/^event: (.+)\ndata: (.+)$/gm)
  return [...blocks].map(([, event = '', data = '']) => ({ event, data: JSON.parse(data) }))
}

/** One member's side of the assistant. Each turn and plan is hurried to its end by moving the clock. */
export async function chatOf(
  platform: Pick<ReturnType<typeof testPlatform>, 'origin' | 'control' | 'as'>,
  who: { phone: string } = SAMPLE.owner,
  workspaceId = SAMPLE.businessA.id,
) {
  // The token lasts 90 days because tests move the clock by days at a time and would otherwise be
  // signed out halfway.
  const { accessToken } = await platform.control.signIn(who.phone, { accessTokenSeconds: 90 * 24 * 3600 })
  const client = platform.as(who)
  const agent = `/workspace/${workspaceId}/agent`
  let session = `${agent}/sessions/${(await client.post(`${agent}/sessions`, {})).data.session.id}`

  // A fresh key makes every call a new request; a test passes its own key to send the same one
  // again.
  const open = (path: string, body?: object, key = newId()) =>
    fetch(`${platform.origin}/api${path}`, {
      method: body ? 'POST' : 'GET',
      headers: { Authorization: `Bearer ${accessToken}`, 'Idempotency-Key': key },
      body: JSON.stringify(body),
    })

  async function hear(opening: Promise<Response>) {
    const response = await opening
    // The clock moves only after the response has opened. These 15 seconds outlast a common turn,
    // but neither a stall nor the 20 seconds that a queued reply waits.
    await platform.control.advance(MINUTE / 4)
    const events = await eventsOf(response)
    const dataOf = (name: string) => events.filter(({ event }) => event === name).map(({ data }) => data)
    const [done] = dataOf('done')
    const parts = dataOf('part').map(({ part }) => part)
    // A stream may tell of a plan several times, and the last one is its newest state.
    return { status: response.status, events, done, text: done?.content, plan: dataOf('plan').at(-1)?.plan, parts }
  }

  const chat = {
    client,
    agent,
    open,
    hear,
    // A getter, since kickOff replaces the session; a plain property would keep the first path.
    get session() {
      return session
    },
    send: (content: string, key?: string, more?: object) => open(`${session}/messages`, { content, ...more }, key),
    ask: (content: string, more?: object) => hear(chat.send(content, undefined, more)),
    /** Answers the form of the last reply with the given values, by question. */
    fill: (values: Record<string, string[]>) => {
      const items = Object.entries(values).map(([questionId, picked]) => ({ questionId, values: picked }))
      // The text is only a readable form of the picks: { a: ['x', 'y'], b: ['z'] } sends "x,y ·
      // z". The items carry the values by question.
      return chat.ask(Object.values(values).join(' · '), { answers: { partId: 'form', items } })
    },
    act: (planId: string, action: string, body = {}) => client.post(`${agent}/plans/${planId}/${action}`, body),
    follow: (planId: string) => hear(open(`${agent}/plans/${planId}/events`)),
    /** Approves all of a plan, and gives it as it ends. */
    async run({ id, hash, steps }: { id: string; hash: string; steps: { id: string }[] }) {
      await chat.act(id, 'approve', { hash, stepIds: steps.map((step) => step.id) })
      return (await chat.follow(id)).plan
    },
    goOn: (afterPlanId: string) => hear(open(`${session}/continue`, { afterPlanId })),
    async kickOff() {
      const told = await hear(open(`${agent}/onboarding/kickoff`, {}))
      // A kickoff that tells no events leaves the conversation where it was.
      if (told.events[0]) session = `${agent}/sessions/${told.events[0].data.sessionId}`
      return told
    },
    messages: async () => (await client.get(session)).data.messages,
  }
  return chat
}
