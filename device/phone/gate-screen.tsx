/*
 * Provides the full-screen cover that blocks the app, and the checks for whether one is up.
 * GateScreen is a dialog that is permanently open and refuses dismissal. It leaves `data-gate` in
 * the DOM, and the checks query the document for that attribute, so they need no shared state and
 * hold only while a gate is rendered.
 */
import type { LucideIcon } from 'lucide-react'
import { cn } from '@/kit/foundation/cn'
import { IconCircle } from '@/kit/marks/icon-circle'
import { Dialog, DialogContent, type DialogContentProps } from '@/kit/overlays/dialog'

export const GATE_BODY_CLASSES = 'm-auto flex w-full max-w-sm flex-col items-center gap-3 text-center'

export function GateMark({ icon: Icon }: { icon: LucideIcon }) {
  return (
    <IconCircle className="mb-2 size-18">
      <Icon strokeWidth={1.75} className="size-8" />
    </IconCircle>
  )
}

/** The lock screen counts as one too. */
export const isGateShown = () => document.querySelector('[data-gate]') !== null

/**
 * Matches a gate whose props carry `data-gate="lock"`: GateScreen spreads its props after the bare
 * `data-gate`, so the given value wins.
 */
export const isLockShown = () => document.querySelector('[data-gate=lock]') !== null

/** Covers the whole app, sheets included, and cannot be dismissed. */
export function GateScreen({ className, children, ...props }: DialogContentProps) {
  return (
    <Dialog open mayDismiss={() => false}>
      <DialogContent
        role="alertdialog"
        data-gate
        showCloseButton={false}
        className={cn(
          'start-0 top-0 z-60 size-full max-h-none translate-0 rounded-none shadow-none transition-none sm:max-w-none rtl:translate-x-0',
          className,
        )}
        {...props}
      >
        <div className={GATE_BODY_CLASSES}>{children}</div>
      </DialogContent>
    </Dialog>
  )
}
