/*
 * Draws an info button that opens a dialog holding the label as its title and the info as its
 * text. The open flag lives here: a press sets it, and the dialog changes it through onOpenChange.
 */
import { Info } from 'lucide-react'
import { type MouseEvent, type ReactNode, useState } from 'react'
import { cn } from '@/kit/foundation/cn'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogDescription,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'

const STAT_INFO_COPY = {
  about: (label: string) => `دربارهٔ ${label}`,
  aboutThisFigure: 'توضیح این عدد',
}

interface StatInfoButtonProps {
  label: ReactNode
  info: ReactNode
  /**
   * Required because placement differs by caller: StatTile pulls the button in with negative
   * margins or pins it to a corner.
   */
  className: string
}

export function StatInfoButton({ label, info, className }: StatInfoButtonProps) {
  // Each button has its own flag, so tiles in a row open their dialogs independently.
  const [open, setOpen] = useState(false)

  function explain(event: MouseEvent) {
    // The tile may lie inside a link or another pressable thing.
    event.preventDefault()
    // Keeps the press from also running click handlers on the elements around the tile.
    event.stopPropagation()
    setOpen(true)
  }

  return (
    <>
      <button
        type="button"
        aria-label={typeof label === 'string' ? STAT_INFO_COPY.about(label) : STAT_INFO_COPY.aboutThisFigure}
        aria-haspopup="dialog"
        onClick={explain}
        className={cn(
          'focus-inset grid size-11 shrink-0 place-items-center rounded-full text-ink-3 transition-colors hover:text-ink-2',
          className,
        )}
      >
        <Info aria-hidden className="size-4" strokeWidth={1.75} />
      </button>
      <ResponsiveDialog open={open} onOpenChange={setOpen}>
        <ResponsiveDialogContent>
          <ResponsiveDialogHeader>
            <ResponsiveDialogTitle className="text-title-2">{label}</ResponsiveDialogTitle>
            <ResponsiveDialogDescription className="text-body text-ink-2">{info}</ResponsiveDialogDescription>
          </ResponsiveDialogHeader>
        </ResponsiveDialogContent>
      </ResponsiveDialog>
    </>
  )
}
