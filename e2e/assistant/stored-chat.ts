/*
 * Writes ready-made conversations straight into the store, so a test can open a long thread
 * without asking the assistant anything. The returned address leads to the stored session, and the
 * generated texts fit its question-first order.
 */
import type { Store } from '@/server/platform/store'
import { agentMessages, agentSessions } from '@/server/records/assistant'
import { SAMPLE } from '@/server/seed/sample'

/** Gives the owner a conversation of these texts, question and answer by turns. */
export function storeChat(store: Store, texts: string[], title = 'گفت‌وگوی قدیمی') {
  const workspaceId = SAMPLE.businessA.id
  const { memberId } = SAMPLE.owner
  const { id: sessionId } = store.put(agentSessions, { workspaceId, memberId, title, kind: 'chat', topic: null })
  for (const [index, content] of texts.entries()) {
    // Index 0 is the user, 1 the assistant, 2 the user again.
    store.put(agentMessages, { workspaceId, sessionId, role: index % 2 ? 'assistant' : 'user', content, parts: [] })
  }
  return { sessionId, address: `/assistant/${sessionId}` }
}

const QUESTION = 'امروز چه نوبت‌هایی داریم؟'
const ANSWER =
  'امروز **سه نوبت** دارید:\n\n- لیلا محمدی، کوتاهی مو\n- ترانه صادقی، مانیکور\n\nبقیه در [تقویم](/calendar) است.'

/**
 * An even count ends with an answer, an odd one with a question.
 */
export const smallTalk = (messages: number) =>
  Array.from({ length: messages }, (_, index) => (index % 2 ? ANSWER : QUESTION))
