import { useLayoutEffect, useSyncExternalStore } from 'react'
import { useOpeningOrder } from './opening-order'

const openSheets = new Set<number>()
const listeners = new Set<() => void>()

function subscribe(listener: () => void) {
  listeners.add(listener)
  return () => listeners.delete(listener)
}

function announce() {
  for (const listener of listeners) listener()
}

/** Whether any dialog, bottom sheet or side panel is open. */
export const isAnySheetOpen = () => openSheets.size > 0

export const useAnySheetOpen = () => useSyncExternalStore(subscribe, isAnySheetOpen)

/** Counts a sheet among the open ones; the returned function tells whether it is the newest of them. */
export function useOpenSheet(open: boolean) {
  const order = useOpeningOrder(open)
  useLayoutEffect(() => {
    if (!order) return
    openSheets.add(order)
    announce()
    return () => {
      openSheets.delete(order)
      announce()
    }
  }, [order])
  return () => order === Math.max(...openSheets)
}
