/*
 * Offers two ways to get help: the assistant's panel and, when a workspace is selected, the page
 * of support requests. Both options go through `choose`, which records the choice, closes the
 * dialog and only then moves on. Whether the dialog is open is the parent's state, changed through
 * `onOpenChange`.
 */
import { ChevronLeft, Mail, Sparkles } from 'lucide-react'
import type { ReactNode } from 'react'
import { lazyPart } from '@/core/lazy-part'
import { useRouter } from '@/core/router'
import { trackEvent } from '@/core/telemetry/session-recording'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { useVorliPanelStore } from '@/features/assistant/vorli-panel-store'
import { Badge } from '@/kit/marks/badge'
import { IconCircle } from '@/kit/marks/icon-circle'
import { afterSheetClosed } from '@/kit/overlays/overlay-history'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import { requestLeave } from '@/shell/base/leave-guards'
import type { OverlayProps } from '@/shell/base/use-overlay-on-demand'

const HELP_COPY = {
  title: 'چطور کمکتان کنیم؟',
  assistantTitle: 'راهنما، دستیار هوشمند',
  recommended: 'پیشنهادی',
  assistantDescription: 'همین الان جواب می‌دهد و بسیاری از کارها را خودش برایتان انجام می‌دهد.',
  listTitle: 'درخواست‌های پشتیبانی',
  listDescription: 'درخواست‌های ثبت‌شده و جواب تیم ورلا، یا ثبت درخواست تازه.',
}

/**
 * Handed to `afterSheetClosed` along with the step that follows, in milliseconds.
 */
const LONGEST_CLOSING_MS = 500

// The sign-in page carries the name of every file that this dialog imports, so the requests' code is not among them.
const OpenTicketsBadge = lazyPart(() => import('./open-tickets-badge').then((code) => code.OpenTicketsBadge), {
  // If the badge's code cannot be loaded, nothing is drawn in its place and the option itself
  // still works.
  Failed: () => null,
})

interface HelpOptionProps {
  icon: ReactNode
  title: string
  /**
   * A node and not a text, because one option shows a fixed label and the other a count that loads
   * by itself.
   */
  badge: ReactNode
  description: string
  onClick: () => void
}

/**
 * The whole card is one button, so icon, text and badge share a single target. `min-w-0` lets the
 * text column shrink and wrap instead of pushing the arrow out. With large text the column takes a
 * full row and the arrow is hidden. The arrow points left for right-to-left pages and is turned
 * around for the others.
 */
function HelpOption({ icon, title, badge, description, onClick }: HelpOptionProps) {
  return (
    <button
      type="button"
      onClick={onClick}
      className="pressable flex w-full items-center gap-3 rounded-card border bg-surface p-4 text-start large-text:flex-wrap [--press-scale:0.99] hover:border-line-control"
    >
      {icon}
      <span className="flex min-w-0 flex-1 flex-col gap-0.5 large-text:basis-full">
        <span className="flex flex-wrap items-center gap-x-2 font-semibold text-body text-ink">
          {title}
          {badge}
        </span>
        <span className="text-body-sm text-ink-2">{description}</span>
      </span>
      <ChevronLeft className="size-4 text-ink-3 ltr:rotate-180 large-text:hidden" />
    </button>
  )
}

/**
 * Without a workspace the requests option is left out, since its badge needs a workspace id to
 * read the list.
 */
export function HelpDialog({ open, onOpenChange }: OverlayProps) {
  const router = useRouter()
  const workspaceId = useWorkspaceId()
  const openPanel = useVorliPanelStore((state) => state.openPanel)

  // `go` waits for the sheet to close, so that the panel or the next page does not open while this
  // dialog is still on its way out. For the requests page, `go` first passes through
  // `requestLeave`, and the route changes only in its callback. Closing comes before either, so
  // the dialog is gone even if the user then stays on the page.
  function choose(event: string, go: () => void) {
    trackEvent(event)
    onOpenChange(false)
    afterSheetClosed(go, LONGEST_CLOSING_MS)
  }

  return (
    <ResponsiveDialog open={open} onOpenChange={onOpenChange}>
      <ResponsiveDialogContent className="md:max-w-md">
        <ResponsiveDialogHeader>
          <ResponsiveDialogTitle>{HELP_COPY.title}</ResponsiveDialogTitle>
        </ResponsiveDialogHeader>
        <div className="flex flex-col gap-3">
          <HelpOption
            icon={
              <IconCircle section="vorli">
                <Sparkles />
              </IconCircle>
            }
            title={HELP_COPY.assistantTitle}
            badge={<Badge variant="brand">{HELP_COPY.recommended}</Badge>}
            description={HELP_COPY.assistantDescription}
            onClick={() => choose('support_choose_vorli', () => openPanel({ sessionId: null }))}
          />
          {workspaceId && (
            <HelpOption
              icon={
                <IconCircle>
                  <Mail />
                </IconCircle>
              }
              title={HELP_COPY.listTitle}
              badge={<OpenTicketsBadge workspaceId={workspaceId} />}
              description={HELP_COPY.listDescription}
              onClick={() => choose('support_choose_requests', () => requestLeave(() => router.push('/support')))}
            />
          )}
        </div>
      </ResponsiveDialogContent>
    </ResponsiveDialog>
  )
}
