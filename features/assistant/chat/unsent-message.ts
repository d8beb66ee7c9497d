// What stands in the composer, one message for each business. It outlives every surface; its text also a reload.
import { create } from 'zustand'
import { isRecord } from '@/core/is-record'
import { parseJson, tabStore } from '@/core/local-store'
import { onSignOut } from '@/core/session/sign-out'
import { UNSENT_MESSAGES_KEY } from '@/core/session/storage-keys'
import type { AgentMessage } from '../model/records'
import type { ComposerPhoto } from '../thread/composer/use-composer-photo'

interface UnsentMessage {
  text: string
  photo: ComposerPhoto
}

const EMPTY: UnsentMessage = { text: '', photo: {} }

function storedMessages() {
  const texts = parseJson(tabStore.get(UNSENT_MESSAGES_KEY))
  const entries = isRecord(texts) ? Object.entries(texts) : []
  return Object.fromEntries(entries.map(([id, text]) => [id, { ...EMPTY, text: String(text) }]))
}

const fromLastPage: Record<string, UnsentMessage> = storedMessages()

/** By business. */
const useUnsentMessages = create<Record<string, UnsentMessage>>()(() => fromLastPage)

useUnsentMessages.subscribe((messages) => {
  const typed = Object.entries(messages).flatMap(([id, { text }]) => (text ? [[id, text]] : []))
  tabStore.set(UNSENT_MESSAGES_KEY, typed.length > 0 ? JSON.stringify(Object.fromEntries(typed)) : null)
})
onSignOut(() => useUnsentMessages.setState({}, true))

export const useUnsentMessage = (workspaceId: string) => useUnsentMessages((messages) => messages[workspaceId] ?? EMPTY)

export function changeUnsentMessage(workspaceId: string, change: (message: UnsentMessage) => Partial<UnsentMessage>) {
  useUnsentMessages.setState((messages) => {
    const message = messages[workspaceId] ?? EMPTY
    return { [workspaceId]: { ...message, ...change(message) } }
  })
}

export const clearUnsentMessage = (workspaceId: string) => changeUnsentMessage(workspaceId, () => EMPTY)

/** For a message that the server has not kept. Whatever was typed meanwhile stays below it. */
export const giveBack = (workspaceId: string, { text, photo }: UnsentMessage) =>
  changeUnsentMessage(workspaceId, (typed) => ({
    text: [text, typed.text].filter((part) => part.trim()).join('\n'),
    photo: typed.photo.attachment ? typed.photo : photo,
  }))

/**
 * A reload gives back every message without an answer, above what was typed meanwhile. One that the server has answered
 * after all is not sent again.
 */
export function dropAnswered(workspaceId: string, messages: readonly AgentMessage[]) {
  const typed = useUnsentMessages.getState()[workspaceId]
  const [question, reply] = messages.slice(-2)
  if (!typed || typed !== fromLastPage[workspaceId] || question?.role !== 'user' || reply?.role !== 'assistant') return
  const answered = `${question.content.trim()}\n`
  if (`${typed.text}\n`.startsWith(answered))
    changeUnsentMessage(workspaceId, ({ text }) => ({ text: text.slice(answered.length) }))
}

/** Whether the message was still there as it was given back. It is gone from the composer then. */
export function takeAgain(workspaceId: string, { text, photo }: UnsentMessage) {
  const typed = useUnsentMessages.getState()[workspaceId] ?? EMPTY
  const isUntouched = typed.text === text && typed.photo.attachment === photo.attachment
  if (isUntouched) clearUnsentMessage(workspaceId)
  return isUntouched
}
