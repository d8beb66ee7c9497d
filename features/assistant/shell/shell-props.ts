import type { ChipsContext } from '../model/chips'
import type { CtaButton } from '../model/cta-part'
import type { PageContext } from '../vorli-page'
import type { TextRequest } from './use-handed-in-texts'

export interface AgentShellProps {
  variant: 'panel' | 'page' | 'onboarding'
  /** Null is a new conversation. */
  sessionId: string | null
  /** A send had to create the session: pass its id as `sessionId` from now on. */
  onSessionCreated?: (sessionId: string) => void
  onSelectSession?: (sessionId: string) => void
  onNewChat?: () => void
  onClose?: () => void
  onExpand?: () => void
  /** The composer's placeholder and the chips of the empty thread. */
  context: ChipsContext
  chipsLoading?: boolean
  /** Sent with every message. */
  page?: PageContext | null
  draftRequest?: TextRequest
  sendRequest?: TextRequest
  onReadyCta?: (button: CtaButton) => void
  onModelDown?: () => void
  className?: string
}
