import { useEffect, useMemo } from 'react'
import { create, createStore, useStore } from 'zustand'
import { persist } from 'zustand/middleware'
import { accountState, useAuthStore } from '@/core/session/auth-store'
import { onSignOut } from '@/core/session/sign-out'
import { UNSAVED_NOTES_KEY } from '@/core/session/storage-keys'
import { showErrorToast } from '@/core/toast'
import { holdUnsavedInput } from '@/core/unsaved-input'
import type { Order } from '../order'
import { saveOrderNote } from './order-note'
import { NOTES_COPY } from './order-view-copy'

const PAUSE_MS = 1200

interface NoteDraft {
  text: string
  isUnsaved: boolean
  status: 'idle' | 'saving' | 'saved' | 'failed'
}

interface UnsavedNote {
  text: string
  /** The notes that were typed over. */
  seen: string[]
}

/** By person and order, for her next look at it, also after the phone app was closed or her session has ended. */
const useUnsavedNotes = create<Record<string, UnsavedNote>>()(
  persist(() => ({}), { name: UNSAVED_NOTES_KEY, storage: accountState() }),
)
let departures = 0
onSignOut((reason) => {
  if (reason !== 'chosen') return
  departures++
  useUnsavedNotes.setState({}, true)
})

function keepUnsaved(key: string, note?: UnsavedNote) {
  const { [key]: _, ...others } = useUnsavedNotes.getState()
  useUnsavedNotes.setState(note ? { ...others, [key]: note } : others, true)
}

/** The draft of one order's note. It is bound to that order, and finishes its saves after the view has gone. */
function createNoteDraft(orderId: string, workspaceId: string, text: string) {
  const key = `${useAuthStore.getState().account?.id}/${orderId}`
  const unsaved = useUnsavedNotes.getState()[key]
  const store = createStore<NoteDraft>()(() =>
    unsaved ? { text: unsaved.text, isUnsaved: true, status: 'failed' } : { text, isUnsaved: false, status: 'idle' },
  )
  const departuresBefore = departures
  let seen = unsaved?.seen ?? [text]
  let pause: ReturnType<typeof setTimeout> | undefined
  let isShown = false
  let isSending = false
  let isAskedAgain = false

  // One request at a time: of two side by side, the older text could land last.
  async function save() {
    clearTimeout(pause)
    const { text: sent, isUnsaved } = store.getState()
    if (!isUnsaved) return
    isAskedAgain = isSending
    if (isSending) return

    isSending = true
    store.setState({ status: 'saving' })
    try {
      const saved = await saveOrderNote(orderId, workspaceId, sent, seen)
      const isCurrent = store.getState().text === sent
      seen = [isCurrent ? saved : sent]
      store.setState(isCurrent ? { text: saved, isUnsaved: false, status: 'saved' } : { status: 'idle' })
      if (isCurrent) keepUnsaved(key)
    } catch {
      store.setState({ status: 'failed' })
      // The save of a page that a sign-out closes fails only after it.
      if (departures === departuresBefore) keepUnsaved(key, { text: store.getState().text, seen })
      if (!isShown && !isAskedAgain) void showErrorToast(NOTES_COPY.lost)
    }
    isSending = false
    if (isAskedAgain) await save()
  }

  return {
    store,
    save,
    type(text: string) {
      store.setState({ text, isUnsaved: true, status: 'idle' })
      clearTimeout(pause)
      pause = setTimeout(save, PAUSE_MS)
    },
    takeLoaded(text: string) {
      if (store.getState().isUnsaved) return
      seen = [text]
      store.setState({ text })
    },
    show() {
      isShown = true
      // The phone is often put away with the visit open, before its line is back.
      window.addEventListener('online', save)
      return () => {
        window.removeEventListener('online', save)
        isShown = false
        void save()
      }
    },
  }
}

/** The staff's note, which saves itself after a pause, on `save` and on leaving. */
export function useOrderNotes({ id, notes }: Pick<Order, 'id' | 'notes'>, workspaceId: string) {
  const draft = useMemo(() => createNoteDraft(id, workspaceId, notes ?? ''), [id, workspaceId])
  const { text, isUnsaved, status } = useStore(draft.store)

  useEffect(() => draft.show(), [draft])
  // By the text, not by the answer: a reload that left before the last save still carries the text before it.
  useEffect(() => draft.takeLoaded(notes ?? ''), [draft, notes])
  useEffect(() => (isUnsaved ? holdUnsavedInput() : undefined), [isUnsaved])

  return { text, status, type: draft.type, save: draft.save }
}
