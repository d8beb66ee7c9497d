/*
 * Shows a plan in full: its reason, what it assumes, its warnings and every step, with room for
 * buttons below. Whether it is open is kept by the caller, as `open` and `onOpenChange` pass
 * straight to the dialog. Focus enters at the text, and on closing the caller places it.
 */
import { type ReactNode, useRef } from 'react'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogDescription,
  ResponsiveDialogFooter,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import { PLAN_ASSUMPTIONS_LABEL, PLAN_STATUS_COPY } from '../model/plan-copy'
import type { PlanView } from '../model/plan-view'
import { Bullets, PlanStepList } from './plan-step-list'

interface PlanDetailsDialogProps {
  open: boolean
  onOpenChange: (open: boolean) => void
  plan: PlanView
  title: string
  /**
   * While true, the step list leaves out the status of each step.
   */
  isPending: boolean
  footer?: ReactNode
  /** The control that opened the dialog may be gone by the time it closes, so the card decides. */
  returnFocus: () => void
}

export function PlanDetailsDialog({ plan, title, isPending, footer, returnFocus, ...dialog }: PlanDetailsDialogProps) {
  // Focus starts here, before the text and not on a button. The `tabIndex` of -1 makes the div
  // focusable from code while keeping it out of the tab order.
  const body = useRef<HTMLDivElement>(null)

  function handFocusBack() {
    returnFocus()
    // `returnFocus` has already placed the focus, so no element is named for the dialog to focus.
    return false
  }

  // An empty reason also falls back to the status label, because of `||`. A falsy footer draws no
  // footer at all.
  return (
    <ResponsiveDialog {...dialog}>
      <ResponsiveDialogContent initialFocus={body} finalFocus={handFocusBack}>
        <ResponsiveDialogHeader>
          <ResponsiveDialogTitle>{title}</ResponsiveDialogTitle>
          <ResponsiveDialogDescription>
            {plan.reasonFa || PLAN_STATUS_COPY[plan.status].label}
          </ResponsiveDialogDescription>
        </ResponsiveDialogHeader>
        <div ref={body} tabIndex={-1} className="wrap-anywhere flex flex-col gap-4 outline-none">
          {plan.assumptions.length > 0 && (
            <div>
              <p className="font-semibold text-caption">{PLAN_ASSUMPTIONS_LABEL}</p>
              <Bullets lines={plan.assumptions} />
            </div>
          )}
          {plan.warnings.length > 0 && (
            <Bullets lines={plan.warnings} className="rounded-xl bg-warning-soft py-2.5 ps-8 pe-3 text-warning" />
          )}
          <PlanStepList
            rows={plan.steps.map((step) => ({ type: 'step', step }))}
            showStatus={!isPending}
            className="rounded-card bg-surface p-4 shadow-card empty:hidden"
          />
        </div>
        {footer && <ResponsiveDialogFooter>{footer}</ResponsiveDialogFooter>}
      </ResponsiveDialogContent>
    </ResponsiveDialog>
  )
}
