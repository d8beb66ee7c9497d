import { FEEDBACK_COPY } from './feedback-copy'

export function NoWorkspaceNotice() {
  return (
    <p data-slot="no-workspace-notice" role="status" className="py-10 text-center text-body-sm text-ink-2">
      {FEEDBACK_COPY.noWorkspace}
    </p>
  )
}
