/*
 * Puts the assistant's chips below a settings page, with both inside the same BarRoomAtEnd.
 */
import type { ReactNode } from 'react'
import { VorliPageChips } from '@/features/assistant/vorli-page-chips'
import { BarRoomAtEnd } from '@/kit/chrome/bar-room-at-end'

export function SettingsFrame({ children }: { children: ReactNode }) {
  return (
    <BarRoomAtEnd>
      {children}
      <VorliPageChips className="mt-8" />
    </BarRoomAtEnd>
  )
}
