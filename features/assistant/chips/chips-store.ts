import { create } from 'zustand'

/** Unset while no page publishes keys, null while the page that does has not read them yet. */
type AutomationKeys = string[] | null | undefined

interface VorliPageChipsState {
  enabledAutomationKeys: AutomationKeys
  setEnabledAutomationKeys: (keys: AutomationKeys) => void
}

export const useVorliPageChipsStore = create<VorliPageChipsState>()((set) => ({
  enabledAutomationKeys: undefined,
  setEnabledAutomationKeys: (enabledAutomationKeys) => set({ enabledAutomationKeys }),
}))
