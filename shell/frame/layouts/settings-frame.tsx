import type { ReactNode } from 'react'
import { VorliPageChips } from '@/features/assistant/vorli-page-chips'

export function SettingsFrame({ children }: { children: ReactNode }) {
  return (
    <>
      {children}
      <VorliPageChips className="mt-8" />
    </>
  )
}
