/*
 * Draws the panel's bar in one of two states: a way back and a heading over the list, or the
 * status over the conversation. It keeps no state itself; its buttons report through
 * onListOpenChange, and the bar changes when the parent passes a new isListOpen.
 */
import { ArrowRight, Clock, Maximize2, X } from 'lucide-react'
import type { VorliStatus } from '../model/status'
import { HeaderIconAction } from '../thread/header-icon-action'
import { VorliStatusHeader } from '../thread/status-header'
import { VORLI_NAME } from '../vorli-copy'
import { SHELL_COPY } from './shell-copy'

interface PanelHeaderProps {
  title: string
  status: VorliStatus
  isListOpen: boolean
  onListOpenChange: (open: boolean) => void
  onExpand?: () => void
  onClose?: () => void
}

export function PanelHeader({ title, status, isListOpen, onListOpenChange, onExpand, onClose }: PanelHeaderProps) {
  // The conversation state has a hidden heading with the title, so an h2 exists in both states.
  // Expand and close need a handler from the parent, and expand is hidden below the lg width as
  // well.
  return (
    <header className="flex h-12 shrink-0 items-center gap-2 border-b px-3">
      {isListOpen ? (
        <>
          <HeaderIconAction
            label={SHELL_COPY.backToConversation}
            icon={ArrowRight}
            onClick={() => onListOpenChange(false)}
          />
          <h2 className="text-headline">{SHELL_COPY.sessions}</h2>
        </>
      ) : (
        <>
          <h2 className="sr-only">{`${VORLI_NAME}: ${title}`}</h2>
          <VorliStatusHeader status={status} size={22} />
        </>
      )}
      <div className="ms-auto flex shrink-0 items-center gap-2">
        {!isListOpen && (
          <HeaderIconAction label={SHELL_COPY.sessions} icon={Clock} onClick={() => onListOpenChange(true)} />
        )}
        {onExpand && (
          <HeaderIconAction label={SHELL_COPY.expand} icon={Maximize2} onClick={onExpand} className="max-lg:hidden" />
        )}
        {onClose && <HeaderIconAction label={SHELL_COPY.close} icon={X} onClick={onClose} />}
      </div>
    </header>
  )
}
