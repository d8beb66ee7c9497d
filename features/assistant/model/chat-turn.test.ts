/*
 * Checks how stored messages become turns and what is then derived from them: citations, feedback,
 * reactions, the refresh interval and the open location request. Most cases send raw objects
 * through `toAgentSessionDetail` first, so parsing and turn building are tested together. The last
 * case drives the feedback reducer alone, with sequence numbers standing in for the order of
 * clicks.
 */
import { expect, test } from 'vitest'
import { turnsFromMessages } from './chat-turn'
import { feedbackFor, feedbackOf, feedbackReducer } from './feedback'
import { selectLocationDock } from './open-part'
import { toAgentSessionDetail } from './records'
import { canReactTo, pendingReplyRefreshInterval } from './turn-extras'

/**
 * The fixed 7 is the time of receipt, which turns up again as `at` in the expected plan.
 */
const turnsOf = (...messages: object[]) => turnsFromMessages(toAgentSessionDetail({ id: 's', messages }).messages, 7)
/**
 * Later fields win, so a case can replace the id or the content, even with undefined.
 */
const reply = (fields: object) => ({ id: 'm1', role: 'assistant', content: 'سلام', ...fields })
/**
 * All share one document, so only the chunk id tells two citations apart.
 */
const cited = (...ids: string[]) => ids.map((chunkId) => ({ chunkId, documentId: 'd' }))

test('tool messages lend their citations to the reply, and an empty message makes no turn', () => {
  // The tool's a and b wait until the user message closes the first reply, where a, a, b merge to
  // a, b. The blank reply has neither text nor parts and is dropped; the last one has no text
  // either, but its plan keeps it. Five messages thus make three turns.
  const turns = turnsOf(
    reply({ citations: cited('a') }),
    { role: 'tool', content: '{}', citations: cited('a', 'b') },
    { role: 'user', content: 'بعد؟' },
    reply({ content: ' ' }),
    reply({ content: '', parts: [{ type: 'plan', planId: 'p1' }] }),
  )
  // The empty third list shows that closing a reply also clears the collected tool citations.
  expect(turns.map(({ citations }) => citations.map(({ chunkId }) => chunkId))).toEqual([['a', 'b'], [], []])
  // The strict comparison also rejects keys that hold undefined, so it proves that absent fields
  // are left out.
  expect(turns[2]).toStrictEqual({
    id: 'm1',
    role: 'assistant',
    content: '',
    citations: [],
    plans: [{ planId: 'p1', plan: null, at: 7 }],
  })
})

test('a field of the message wins over its metadata, also when it is null', () => {
  const metadata = { feedback: { reaction: '👎' }, queued: true }
  expect(turnsOf(reply({ metadata }))[0]?.feedback?.rating).toBe('down')
  // An explicit null is an answer of its own and must not fall back to the metadata.
  expect(turnsOf(reply({ metadata, feedback: null }))[0]).not.toHaveProperty('feedback')
  // A bare array of messages is accepted here as well as an object with `messages`.
  expect(pendingReplyRefreshInterval(toAgentSessionDetail([reply({ metadata })]))).toBe(30_000)
  // The same queued mark on a user message asks for no refresh.
  expect(pendingReplyRefreshInterval(toAgentSessionDetail([{ role: 'user', metadata }]))).toBe(0)
})

// A reply needs an id that the server gave it: neither a missing one nor the live placeholder will
// do. An open location request rules reactions out too.
test.each([
  [{}, true],
  [{ id: undefined }, false],
  [{ id: 'live-assistant' }, false],
  [{ parts: [{ type: 'location_request', id: 'l' }] }, false],
])('a reply with %j takes reactions: %s', (fields, takes) => expect(canReactTo(turnsOf(reply(fields))[0]!)).toBe(takes))

test('only an open request of the last, whole reply is asked', () => {
  // Only c is answered, which leaves a and b open.
  const parts = ['a', 'b', 'c'].map((id) => ({ type: 'location_request', id, answered: id === 'c' }))
  const [turn] = turnsOf(reply({ parts }))
  // Of the open requests the last one wins: b, not a.
  expect(selectLocationDock([turn!])?.id).toBe('b')
  expect(selectLocationDock([{ ...turn!, pending: true }])).toBeNull()
  // The user has written since, so the reply is no longer the last turn and its requests lapse.
  expect(selectLocationDock(turnsOf(reply({ parts }), { role: 'user', content: 'نه' }))).toBeNull()
})

test('of two quick tapbacks the newer decides, and its failure shows the one before it', () => {
  const [up, down] = [feedbackFor('👍'), feedbackFor('❓')]
  let map = feedbackReducer({}, { type: 'optimistic', messageId: 'm', value: up, previous: null, seq: 1 })
  map = feedbackReducer(map, { type: 'optimistic', messageId: 'm', value: down, previous: up, seq: 2 })
  // The first click's confirmation arrives after the second click; its sequence number 1 is older
  // than 2, so it must not bring the thumbs-up back.
  map = feedbackReducer(map, { type: 'confirmed', messageId: 'm', value: up, seq: 1 })
  expect(feedbackOf(map, 'm')?.reason).toBe('misunderstood')
  // Once click 2 fails, the value falls back to the very object of click 1, not to nothing.
  expect(feedbackOf(feedbackReducer(map, { type: 'failed', messageId: 'm', seq: 2 }), 'm')).toBe(up)
})
