/*
 * Draws the bar above a conversation that fills the page, with the mark and a name in the middle
 * and the actions at its end. ConversationPageHeader keeps title and status for itself and passes
 * the rest on to Actions. The bar shows the status through the mark alone, so a status header for
 * screen readers follows it.
 */
import { Clock, Ellipsis, Settings, SquarePen } from 'lucide-react'
import { useRouter } from '@/core/router'
import { AppHeader } from '@/kit/chrome/app-header'
import { HeaderIconButton } from '@/kit/chrome/header-icon-button'
import { useMinBreakpoint } from '@/kit/foundation/breakpoints'
import { DropdownMenu, DropdownMenuContent, DropdownMenuItem, DropdownMenuTrigger } from '@/kit/overlays/dropdown-menu'
import { VORLI_SETTINGS_HREF } from '@/shell/base/navigation/catalog'
import { hasInAppHistory } from '../in-app-history'
import type { VorliStatus } from '../model/status'
import { HeaderIconAction } from '../thread/header-icon-action'
import { VorliStatusHeader } from '../thread/status-header'
import { VORLI_NAME, VORLI_SETTINGS_COPY } from '../vorli-copy'
import { VorliMark } from '../vorli-mark'
import { SHELL_COPY } from './shell-copy'

interface ActionsProps {
  hasSession: boolean
  onOpenList: () => void
  onNewChat: () => void
}

function Actions({ hasSession, onOpenList, onNewChat }: ActionsProps) {
  const router = useRouter()
  const openSettings = () => router.push(VORLI_SETTINGS_HREF)

  // With no session there is no newer conversation to start, so the list and the settings stand as
  // two plain icons. With one, the new conversation takes the icon and those two move into the
  // menu.
  if (!hasSession) {
    return (
      <>
        <HeaderIconAction label={SHELL_COPY.sessions} icon={Clock} onClick={onOpenList} />
        <HeaderIconAction label={VORLI_SETTINGS_COPY.title} icon={Settings} onClick={openSettings} />
      </>
    )
  }
  return (
    <>
      <HeaderIconAction label={SHELL_COPY.newConversation} icon={SquarePen} onClick={onNewChat} />
      <DropdownMenu>
        <DropdownMenuTrigger asChild>
          <HeaderIconButton aria-label={SHELL_COPY.more}>
            <Ellipsis />
          </HeaderIconButton>
        </DropdownMenuTrigger>
        <DropdownMenuContent align="end">
          <DropdownMenuItem onSelect={onOpenList}>
            <Clock />
            {SHELL_COPY.sessions}
          </DropdownMenuItem>
          <DropdownMenuItem onSelect={openSettings}>
            <Settings />
            {VORLI_SETTINGS_COPY.title}
          </DropdownMenuItem>
        </DropdownMenuContent>
      </DropdownMenu>
    </>
  )
}

export function ConversationPageHeader({
  title,
  status,
  ...actions
}: ActionsProps & { title: string; status: VorliStatus }) {
  const router = useRouter()
  // From the expanded width the back button goes away and an existing conversation shows its
  // title; a new one keeps the assistant's name at any width.
  const isWide = useMinBreakpoint('expanded')
  // Without earlier pages inside the app, going back could lead out of it, so the button opens
  // home instead.
  const goBack = () => (hasInAppHistory() ? router.back() : router.push('/home'))

  // The title is placed absolutely with 7rem kept free on both sides and is cut off inside that
  // space. Under large text it returns to the normal flow and its words stay for screen readers
  // only. dir="auto" takes the direction from the title itself.
  return (
    <>
      <AppHeader
        sticky={false}
        className="z-auto shrink-0"
        onBack={isWide ? undefined : goBack}
        title={
          // Centred on the bar, whatever stands at its two ends, as long as letters and buttons leave the middle free.
          <span className="absolute inset-x-28 inset-y-0 flex flex-col items-center justify-center pt-1 large-text:static">
            <VorliMark size={20} state={status.state} calm={status.calm} className="large-text:size-5" />
            <span dir="auto" className="max-w-full truncate font-semibold text-micro large-text:sr-only">
              {isWide && actions.hasSession ? title : VORLI_NAME}
            </span>
          </span>
        }
        actions={<Actions {...actions} />}
      />
      <div className="sr-only">
        <VorliStatusHeader status={status} />
      </div>
    </>
  )
}
