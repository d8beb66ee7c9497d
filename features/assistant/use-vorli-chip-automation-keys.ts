import { useEffect } from 'react'
import { useVorliPageChipsStore } from './chips/chips-store'

const { setEnabledAutomationKeys } = useVorliPageChipsStore.getState()

/** Tells the page's chips which automations are on, so that none suggests switching one of them on. */
export function useVorliChipAutomationKeys(keys: string[] | null) {
  const joined = keys?.join(',') ?? null
  useEffect(() => setEnabledAutomationKeys(joined === null ? null : joined.split(',').filter(Boolean)), [joined])
  useEffect(() => () => setEnabledAutomationKeys(undefined), [])
}
