import { useSyncExternalStore } from 'react'
import { createListeners } from '@/core/listeners'
import { localStore } from '@/core/local-store'
import { useAuthStore } from '@/core/session/auth-store'
import {
  DEFAULT_VORLI_SETTINGS,
  readVorliSettings,
  type VorliSettings,
  vorliSettingsKey,
  writeVorliSettings,
} from './vorli-settings'

/** By storage key. It also holds a choice that the storage refused, until the page is loaded again. */
const known = new Map<string, VorliSettings>()
const changes = createListeners()

const storage = {
  getItem: localStore.get,
  setItem: localStore.set,
  removeItem: (key: string) => localStore.set(key, null),
}

// The browser tells only the other tabs of a write; a null key means that the storage was cleared.
window.addEventListener('storage', ({ key }) => {
  if (key !== null && !key.startsWith('vorli-settings:')) return
  known.clear()
  changes.tell()
})

function settingsOf(accountId?: string) {
  const key = vorliSettingsKey(accountId)
  const settings = known.get(key) ?? readVorliSettings(storage, accountId)
  known.set(key, settings)
  return settings
}

/** The signed-in account's preferences on this device. */
export function useVorliSettings() {
  const accountId = useAuthStore((state) => state.account?.id)
  const settings = useSyncExternalStore(changes.add, () => settingsOf(accountId))

  function save(next: VorliSettings) {
    known.set(vorliSettingsKey(accountId), next)
    writeVorliSettings(storage, accountId, next)
    changes.tell()
  }

  return {
    settings,
    setAnswerLength: (answerLength: VorliSettings['answerLength']) => save({ ...settings, answerLength }),
    reset: () => save({ ...DEFAULT_VORLI_SETTINGS }),
  }
}
