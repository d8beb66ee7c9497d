import { ChevronLeft, Mail, Sparkles } from 'lucide-react'
import type { ReactNode } from 'react'
import useSWR from 'swr'
import { useRouter } from '@/core/router'
import { trackEvent } from '@/core/telemetry/session-recording'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { faCount } from '@/features/assistant/fa-count'
import { useVorliPanelStore } from '@/features/assistant/vorli-panel-store'
import { CountBadge } from '@/kit/format/count-badge'
import { Badge } from '@/kit/marks/badge'
import { IconCircle } from '@/kit/marks/icon-circle'
import { afterSheetClosed } from '@/kit/overlays/overlay-history'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import { useHeldWhileClosed } from '@/kit/overlays/use-held-while-closed'
import { requestLeave } from '@/shell/base/leave-guards'
import type { OverlayProps } from '@/shell/base/use-overlay-on-demand'
import { SUPPORT_COPY } from '../support-copy'
import { SUPPORT_HREF } from '../support-paths'
import { readTicketList, supportTicketsKeys } from '../support-tickets-keys'

const HELP_COPY = {
  title: 'چطور کمکتان کنیم؟',
  assistantTitle: 'راهنما، دستیار هوشمند',
  recommended: 'پیشنهادی',
  assistantDescription: 'همین الان جواب می‌دهد و بسیاری از کارها را خودش برایتان انجام می‌دهد.',
  listDescription: 'درخواست‌های ثبت‌شده و جواب تیم ورلا، یا ثبت درخواست تازه.',
  openCount: (count: number) => `${faCount(count)} درخواست باز`,
}

const LONGEST_CLOSING_MS = 500

interface HelpOptionProps {
  icon: ReactNode
  title: string
  badge: ReactNode
  description: string
  onClick: () => void
}

function HelpOption({ icon, title, badge, description, onClick }: HelpOptionProps) {
  return (
    <button
      type="button"
      onClick={onClick}
      className="pressable flex w-full items-center gap-3 rounded-card border bg-surface p-4 text-start [--press-scale:0.99] hover:border-line-control"
    >
      {icon}
      <span className="flex min-w-0 flex-1 flex-col gap-0.5">
        <span className="flex flex-wrap items-center gap-x-2 font-semibold text-body text-ink">
          {title}
          {badge}
        </span>
        <span className="text-body-sm text-ink-2">{description}</span>
      </span>
      <ChevronLeft className="size-4 text-ink-3 ltr:rotate-180" />
    </button>
  )
}

export function HelpDialog({ open, onOpenChange }: OverlayProps) {
  const router = useRouter()
  const workspaceId = useWorkspaceId()
  const openPanel = useVorliPanelStore((state) => state.openPanel)
  const { data: list } = useSWR(open && workspaceId ? supportTicketsKeys.list(workspaceId) : null, readTicketList)
  const openCount = useHeldWhileClosed(open, list?.openCount ?? 0)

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
              title={SUPPORT_COPY.listTitle}
              badge={<CountBadge count={openCount} role="img" aria-label={HELP_COPY.openCount(openCount)} />}
              description={HELP_COPY.listDescription}
              onClick={() => choose('support_choose_requests', () => requestLeave(() => router.push(SUPPORT_HREF)))}
            />
          )}
        </div>
      </ResponsiveDialogContent>
    </ResponsiveDialog>
  )
}
