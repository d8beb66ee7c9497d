/*
 * Draws a header icon button whose label is both its accessible name and its tooltip, as the icon
 * itself is hidden from screen readers.
 */
import type { LucideIcon } from 'lucide-react'
import { HeaderIconButton } from '@/kit/chrome/header-icon-button'

interface HeaderIconActionProps {
  label: string
  icon: LucideIcon
  /**
   * Called without the click event.
   */
  onClick: () => void
  className?: string
}

export function HeaderIconAction({ label, icon: Icon, onClick, className }: HeaderIconActionProps) {
  return (
    <HeaderIconButton aria-label={label} title={label} onClick={() => onClick()} className={className}>
      <Icon aria-hidden className="[--icon-stroke:2]" />
    </HeaderIconButton>
  )
}
