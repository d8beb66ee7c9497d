/*
 * Draws the mobile bar with the workspace switcher at its start and support and account at its
 * end.
 */
import { usePath } from '@/core/router'
import { isAssistantPage } from '@/features/assistant/is-assistant-page'
import { SupportChatButton } from '@/features/support/support-chat-button'
import { AppHeader } from '@/kit/chrome/app-header'
import { ON_IDENTITY_CLASSES } from '@/kit/chrome/on-identity'
import { useIsInternalPage } from '@/shell/base/navigation/use-is-internal-page'
import { AccountDialog } from './account-dialog'
import { WorkspaceSwitcher } from './workspace-switcher'

/** The bar of the main pages. The calendar and the assistant draw their own. */
export function MobileTopHeader() {
  const path = usePath()
  // The hook comes first so that no other condition can skip it.
  if (useIsInternalPage() || path === '/calendar' || isAssistantPage(path)) return null
  // On the home page the bar takes the identity colours, hides its border and scrolls away instead
  // of sticking. The three controls get the same flag to match.
  const onNavy = path === '/home'

  return (
    <AppHeader
      variant="root"
      sticky={!onNavy}
      className={onNavy ? `${ON_IDENTITY_CLASSES} border-transparent` : undefined}
      leading={<WorkspaceSwitcher outline onNavy={onNavy} />}
      actions={
        <>
          <SupportChatButton showText={false} outline onNavy={onNavy} />
          <AccountDialog outline onNavy={onNavy} />
        </>
      }
    />
  )
}
