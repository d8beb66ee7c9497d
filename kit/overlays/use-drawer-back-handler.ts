import { useEffectEvent, useLayoutEffect } from 'react'
import type { DrawerHistoryEntry } from '@/core/router/history'
import { useOpeningOrder } from './opening-order'
import { openLayer } from './overlay-history'

export type DrawerType = DrawerHistoryEntry['type']

interface DrawerBackOptions {
  open: boolean
  /** Called with false on the back action. An owner that stays open is asked again at the next one. */
  onOpenChange: (open: boolean) => void
  drawerType?: DrawerType
  enabled?: boolean
  /** For a page with unsaved input instead of an overlay: every open overlay answers before it. */
  guardsPage?: boolean
}

/** While an overlay is open, the back action closes it instead of leaving the page. */
export function useDrawerBackHandler({
  open,
  onOpenChange,
  drawerType = 'drawer',
  enabled = true,
  guardsPage = false,
}: DrawerBackOptions) {
  const order = useOpeningOrder(open && enabled)
  const close = useEffectEvent(() => onOpenChange(false))
  useLayoutEffect(() => {
    if (order) return openLayer({ order, type: drawerType, guardsPage, close })
  }, [order, drawerType, guardsPage])
}
