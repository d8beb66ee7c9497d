import { useSyncExternalStore } from 'react'
import { localStore } from '@/core/local-store'

const HIDDEN_KEY = 'vorla.home.hideSales'

const listeners = new Set<() => void>()
let held: boolean | undefined

function isHidden() {
  held ??= localStore.get(HIDDEN_KEY) === '1'
  return held
}

function subscribe(listener: () => void) {
  function followOtherTab({ key, newValue }: StorageEvent) {
    if (key !== HIDDEN_KEY) return
    held = newValue === '1'
    listener()
  }
  listeners.add(listener)
  window.addEventListener('storage', followOtherTab)
  return () => {
    listeners.delete(listener)
    window.removeEventListener('storage', followOtherTab)
  }
}

function toggle() {
  held = !isHidden()
  localStore.set(HIDDEN_KEY, held ? '1' : '0')
  for (const listener of listeners) listener()
}

/** Whether amounts are hidden from whoever looks at the screen. One switch for the device, in all its tabs. */
export const useHiddenMoney = () => [useSyncExternalStore(subscribe, isHidden, () => false), toggle] as const
