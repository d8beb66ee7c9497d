import { useEffect, useMemo } from 'react'
import { createStore, useStore } from 'zustand'
import { tellFailure } from '@/core/api/tell-failure'
import {
  type NotificationChannel,
  type NotificationPreferenceItem,
  type NotificationPreferences,
  withChosenChannels,
} from './notification-preferences'
import { notificationPreferencesApi } from './notification-preferences-api'
import { NOTIFICATIONS_COPY } from './notifications-copy'

interface PreferencesState {
  preferences: NotificationPreferences | null
  isLoading: boolean
  hasError: boolean
  reload(): Promise<void>
  /** Reads again without a placeholder, and keeps what is shown when that fails. */
  refresh(): Promise<void>
  /** Shows the choice at once, and takes it back with a toast when the server refuses. */
  setItemChannels(typeKey: string, chosen: readonly NotificationChannel[]): Promise<void>
}

function withItem(preferences: NotificationPreferences, next: NotificationPreferenceItem): NotificationPreferences {
  const groups = preferences.groups.map((group) => ({
    ...group,
    items: group.items.map((item) => (item.typeKey === next.typeKey ? next : item)),
  }))
  return { ...preferences, groups }
}

/** Each workspace gets a store of its own, so a late answer has no way into the next one. */
function createPreferencesStore(workspaceId: string | null | undefined) {
  /** What the server is known to hold. The screen shows this with the unanswered choices laid over it. */
  let held: NotificationPreferences | null = null
  const unanswered = new Map<string, NotificationPreferenceItem>()
  const newestSaved = new Map<string, number>()
  const changes = { started: 0, settled: 0 }
  const loads = { started: 0, shown: 0 }
  /** `held` may be behind the server: it is read again once no change is under way. */
  let inDoubt = false

  return createStore<PreferencesState>()((set, get) => {
    function show() {
      if (!held) return
      set({ preferences: [...unanswered.values()].reduce(withItem, held), isLoading: false, hasError: false })
    }

    async function load(quiet: boolean): Promise<void> {
      if (!workspaceId) return
      const number = ++loads.started
      const settledBefore = changes.settled
      if (!quiet) set({ isLoading: !held, hasError: false })
      try {
        const answer = await notificationPreferencesApi.getPreferences(workspaceId)
        if (number < loads.shown) return
        if (quiet && changes.settled < changes.started) {
          inDoubt = true
          return
        }
        // A choice was saved while this answer travelled, and the answer may not know of it.
        if (quiet && changes.settled > settledBefore) return load(quiet)
        loads.shown = number
        held = answer
        show()
      } catch {
        if (!quiet) set({ isLoading: false, hasError: !held })
      }
    }

    async function setItemChannels(typeKey: string, chosen: readonly NotificationChannel[]) {
      const { preferences } = get()
      const item = preferences?.groups.flatMap(({ items }) => items).find((item) => item.typeKey === typeKey)
      if (!workspaceId || !preferences || !item) return

      const wanted = withChosenChannels(item, chosen, preferences.channels)
      const isLatest = () => unanswered.get(typeKey) === wanted
      const number = ++changes.started
      unanswered.set(typeKey, wanted)
      show()
      try {
        const saved = await notificationPreferencesApi.updatePreference(workspaceId, typeKey, wanted.offChannels)
        if (held && number > (newestSaved.get(typeKey) ?? 0)) {
          newestSaved.set(typeKey, number)
          held = withItem(held, saved ?? wanted)
        } else {
          // Overtaken by a later choice, over which the server may have written this one.
          inDoubt = true
        }
      } catch (error) {
        // Perhaps only the answer was lost.
        inDoubt = true
        if (isLatest()) tellFailure(error, NOTIFICATIONS_COPY.toggleErrorToast)
      }
      changes.settled++
      if (isLatest()) unanswered.delete(typeKey)
      show()
      if (inDoubt && changes.settled === changes.started) {
        inDoubt = false
        void load(true)
      }
    }

    return {
      preferences: null,
      isLoading: true,
      hasError: false,
      reload: () => load(false),
      refresh: () => load(true),
      setItemChannels,
    }
  })
}

/** Nothing is kept between visits: every one reads the server. */
export function useNotificationPreferences(workspaceId: string | null | undefined) {
  const store = useMemo(() => createPreferencesStore(workspaceId), [workspaceId])
  useEffect(() => void store.getState().reload(), [store])
  return useStore(store)
}
