import { useLayoutEffect } from 'react'
import { create } from 'zustand'

interface PageHeading {
  title?: string | null
  /** Keeps the title out of the narrow header, while the page shows it in large. */
  titleHidden?: boolean
}

interface PageHeaderState extends Required<PageHeading> {
  mobileSlot: HTMLElement | null
  desktopSlot: HTMLElement | null
  setPage: (page: PageHeading) => void
  resetPage: () => void
  setMobileSlot: (element: HTMLElement | null) => void
  setDesktopSlot: (element: HTMLElement | null) => void
}

/** Where a page and the app header meet: the page's title, and the header's places for the page's actions. */
export const usePageHeaderStore = create<PageHeaderState>()((set) => ({
  title: null,
  titleHidden: false,
  mobileSlot: null,
  desktopSlot: null,
  setPage: ({ title = null, titleHidden = false }) => set({ title, titleHidden }),
  resetPage: () => set({ title: null, titleHidden: false }),
  setMobileSlot: (mobileSlot) => set({ mobileSlot }),
  setDesktopSlot: (desktopSlot) => set({ desktopSlot }),
}))

/** Puts the page's own title into the app header for as long as the page is shown. */
export function usePageHeader({ title, titleHidden }: PageHeading) {
  // Before paint, or the header would show the breadcrumb's title for one frame.
  useLayoutEffect(() => {
    usePageHeaderStore.getState().setPage({ title, titleHidden })
  }, [title, titleHidden])
  useLayoutEffect(() => usePageHeaderStore.getState().resetPage, [])
}
