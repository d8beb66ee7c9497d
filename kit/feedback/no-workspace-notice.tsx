/*
 * Shows a centred status line asking for a workspace, unless children supply other wording.
 */
import { FEEDBACK_COPY } from './feedback-copy'

export function NoWorkspaceNotice({ children = FEEDBACK_COPY.noWorkspace }: { children?: string }) {
  return (
    <p data-slot="no-workspace-notice" role="status" className="py-10 text-center text-body-sm text-ink-2">
      {children}
    </p>
  )
}
