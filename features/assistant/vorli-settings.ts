/*
 * Keeps the preferred answer length in a storage that the caller passes in, with one entry per
 * account. Reading and writing share the key and the same narrowing to known values. Neither
 * throws when the storage does: reading gives the default, writing gives false.
 */
import { isRecord } from '@/core/is-record'

export interface VorliSettings {
  answerLength: 'short' | 'detailed'
}

type SettingsStorage = Pick<Storage, 'getItem' | 'setItem' | 'removeItem'>

/**
 * Frozen because it is shared; readVorliSettings hands out a copy.
 */
export const DEFAULT_VORLI_SETTINGS: Readonly<VorliSettings> = Object.freeze({ answerLength: 'short' })

/** Whether requests to the assistant carry the preferred answer length. */
export const VORLI_ANSWER_LENGTH_SENT = true

export function vorliSettingsKey(accountId?: string | null) {
  // A blank or missing account shares the "anonymous" entry.
  return `vorli-settings:${accountId?.trim() || 'anonymous'}`
}

function toVorliSettings(value: unknown): VorliSettings {
  return { answerLength: isRecord(value) && value.answerLength === 'detailed' ? 'detailed' : 'short' }
}

export function readVorliSettings(
  storage: SettingsStorage | null | undefined,
  accountId?: string | null,
): VorliSettings {
  try {
    // No storage or no entry becomes the JSON text "null", which narrows to short.
    return toVorliSettings(JSON.parse(storage?.getItem(vorliSettingsKey(accountId)) ?? 'null'))
  } catch {
    return { ...DEFAULT_VORLI_SETTINGS }
  }
}

/** Tells whether the choice was kept. The default is kept by having no entry. */
export function writeVorliSettings(
  storage: SettingsStorage | null | undefined,
  accountId: string | null | undefined,
  settings: VorliSettings,
): boolean {
  if (!storage) return false
  const key = vorliSettingsKey(accountId)
  try {
    // Removing the entry also clears an earlier "detailed".
    if (settings.answerLength === DEFAULT_VORLI_SETTINGS.answerLength) storage.removeItem(key)
    else storage.setItem(key, JSON.stringify(toVorliSettings(settings)))
    return true
  } catch {
    return false
  }
}
