import { type ReactNode, useLayoutEffect, useSyncExternalStore } from 'react'
import { createListeners } from '@/core/listeners'
import { localStore } from '@/core/local-store'

export type ColorScheme = 'light' | 'dark'
export type ThemeChoice = ColorScheme | 'system'

const STORAGE_KEY = 'theme'

const changes = createListeners()
let choice: ThemeChoice = 'system'

function readStoredChoice(): ThemeChoice {
  const stored = localStore.get(STORAGE_KEY)
  return stored === 'light' || stored === 'dark' ? stored : 'system'
}

/** "system" is read at this moment only, so the panel never changes colour under the user's hands. */
function applyChoice(next: ThemeChoice) {
  choice = next
  const dark = next === 'system' ? window.matchMedia('(prefers-color-scheme: dark)').matches : next === 'dark'
  document.documentElement.classList.toggle('dark', dark)
  document.documentElement.classList.toggle('light', !dark)
  changes.tell()
}

function setTheme(next: ThemeChoice) {
  applyChoice(next)
  localStore.set(STORAGE_KEY, next)
}

/** Takes over the stored choice, which the document's head script has already painted. */
export function ThemeProvider({ children }: { children?: ReactNode }) {
  useLayoutEffect(() => applyChoice(readStoredChoice()), [])
  return children
}

export function useTheme() {
  const theme = useSyncExternalStore<ThemeChoice | null>(
    changes.add,
    () => choice,
    () => null,
  )
  return { theme: theme ?? 'system', setTheme, mounted: theme !== null }
}

/** The scheme on screen, with "system" resolved. */
export function useColorScheme() {
  return useSyncExternalStore<ColorScheme>(
    changes.add,
    () => (document.documentElement.classList.contains('dark') ? 'dark' : 'light'),
    () => 'light',
  )
}
