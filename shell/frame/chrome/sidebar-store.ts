/*
 * Keeps whether the desktop sidebar is open, and remembers it between visits.
 */
import { create } from 'zustand'
import { persist } from 'zustand/middleware'
import { persistedState } from '@/core/local-store'

interface SidebarState {
  isOpen: boolean
  toggleSidebar(): void
  setSidebarOpen(isOpen: boolean): void
}

/**
 * `partialize` stores `isOpen` alone. Without a stored value the sidebar starts open.
 */
export const useSidebarStore = create<SidebarState>()(
  persist(
    (set) => ({
      isOpen: true,
      toggleSidebar: () => set(({ isOpen }) => ({ isOpen: !isOpen })),
      setSidebarOpen: (isOpen) => set({ isOpen }),
    }),
    { name: 'sidebar-storage', storage: persistedState(), partialize: ({ isOpen }) => ({ isOpen }) },
  ),
)
