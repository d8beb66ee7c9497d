import { useLayoutEffect, useSyncExternalStore } from 'react'
import { createListeners } from '@/core/listeners'
import { useOpeningOrder } from './opening-order'

const openSheets = new Set<number>()
const changes = createListeners()

/** Whether any dialog, bottom sheet or side panel is open. */
export const isAnySheetOpen = () => openSheets.size > 0

export const useAnySheetOpen = () => useSyncExternalStore(changes.add, isAnySheetOpen)

/** Counts a sheet among the open ones; the returned function tells whether it is the newest of them. */
export function useOpenSheet(open: boolean) {
  const order = useOpeningOrder(open)
  useLayoutEffect(() => {
    if (!order) return
    openSheets.add(order)
    changes.tell()
    return () => {
      openSheets.delete(order)
      changes.tell()
    }
  }, [order])
  return () => order === Math.max(...openSheets)
}
