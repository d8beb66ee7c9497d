/*
 * Renders the support button and decides what a click does. With at least one workspace it opens
 * the help dialog, whose code is loaded through a dynamic import and which is rendered once the
 * overlay hook supplies it. Without a workspace it tries the live chat and shows an error toast if
 * that is not available.
 */
import { Headset } from 'lucide-react'
import { openLiveChat } from '@/core/telemetry/goftino-loader'
import { trackEvent } from '@/core/telemetry/session-recording'
import { showErrorToast } from '@/core/toast'
import { useWorkspaceStore } from '@/core/workspace/workspace-store'
import { Button } from '@/kit/actions/button'
import { cn } from '@/kit/foundation/cn'
import { useOverlayOnDemand } from '@/shell/base/use-overlay-on-demand'

const SUPPORT_BUTTON_COPY = { label: 'پشتیبانی', noLiveChat: 'گفت‌وگوی آنلاین در دسترس نیست.' }

const loadHelpDialog = () => import('./help/help-dialog').then((code) => code.HelpDialog)

/**
 * The toast depends on `openLiveChat` returning something truthy when it succeeds.
 */
const openChat = () => openLiveChat() || showErrorToast(SUPPORT_BUTTON_COPY.noLiveChat, 'live-chat')

/**
 * `outline` has an effect only while the text is hidden, and `onNavy` only together with that
 * outline.
 */
interface SupportChatButtonProps {
  className?: string
  showText?: boolean
  outline?: boolean
  onNavy?: boolean
}

/** Offers the assistant and the support requests; somebody without a business gets the live chat instead. */
export function SupportChatButton({ className, showText = true, outline, onNavy }: SupportChatButtonProps) {
  // Selecting a boolean rather than the list spares the button a render when the list changes but
  // stays non-empty.
  const hasAnyWorkspace = useWorkspaceStore((state) => state.workspaces.length > 0)
  const { Overlay, overlayProps, triggerProps } = useOverlayOnDemand(loadHelpDialog)
  const outlined = outline && !showText
  const iconSize = outlined ? 'icon-sm' : 'icon'

  // Replaces the trigger's own click handler, so it has to call that handler itself or the dialog
  // would not open.
  function openHelp() {
    trackEvent('support_drawer_open')
    triggerProps.onClick()
  }

  return (
    <>
      <Button
        type="button"
        variant={outlined ? 'outline' : 'ghost'}
        size={showText ? 'default' : iconSize}
        aria-label={SUPPORT_BUTTON_COPY.label}
        className={cn(outlined && onNavy && 'border-ink/30', className)}
        {...(hasAnyWorkspace
          ? { ...triggerProps, 'aria-haspopup': 'dialog', onClick: openHelp }
          : { onClick: openChat })}
      >
        <Headset />
        <span className={showText ? undefined : 'sr-only'}>{SUPPORT_BUTTON_COPY.label}</span>
      </Button>
      {Overlay && <Overlay {...overlayProps} />}
    </>
  )
}
