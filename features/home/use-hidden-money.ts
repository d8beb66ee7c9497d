import { useSyncExternalStore } from 'react'
import { createListeners } from '@/core/listeners'
import { localStore } from '@/core/local-store'

const HIDDEN_KEY = 'vorla.home.hideSales'

const changes = createListeners()
let held: boolean | undefined

function isHidden() {
  held ??= localStore.get(HIDDEN_KEY) === '1'
  return held
}

function hold(hidden: boolean) {
  held = hidden
  changes.tell()
}

function followOtherTab({ key, newValue }: StorageEvent) {
  if (key === HIDDEN_KEY) hold(newValue === '1')
}

function subscribe(listener: () => void) {
  // Stays on: the other tab may hide the amounts while this one is on a page without any.
  window.addEventListener('storage', followOtherTab)
  return changes.add(listener)
}

function toggle() {
  hold(!isHidden())
  localStore.set(HIDDEN_KEY, held ? '1' : '0')
}

/** Whether amounts are hidden from whoever looks at the screen. One switch for the device, in all its tabs. */
export const useHiddenMoney = () => [useSyncExternalStore(subscribe, isHidden, () => false), toggle] as const
