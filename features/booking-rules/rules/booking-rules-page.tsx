/*
 * Shows the booking rules of the current workspace as a settings page. One editor object from
 * useRulesEditor feeds the rows, the proposal and the sheets: a row opens a sheet through it, and
 * a save comes back as a new view. The header stays in each state, while the body follows the read
 * status.
 */
import { useState } from 'react'
import { PERMISSION_COPY } from '@/core/shared-copy'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { InlineRetryAlert } from '@/kit/feedback/inline-retry-alert'
import { getSettingsRow } from '@/shell/base/navigation/catalog'
import { PageHeader } from '@/shell/base/page-header'
import { RULES_COPY } from '../booking-rules-copy'
import { PlaceholderRows } from '../placeholder-rows'
import { ProposalCard } from './proposal-card'
import { MainRules, MoreRules, WhatCustomersSee } from './rule-groups'
import { RuleSheets } from './rule-sheets'
import { useRulesEditor } from './use-rules-editor'

export function BookingRulesPage() {
  const workspaceId = useWorkspaceId()
  // The key remounts everything below when the workspace changes, so the open sheet, the busy mark
  // and the expanded group of one workspace don't carry over to the next.
  return <WorkspaceRules key={workspaceId} workspaceId={workspaceId} />
}

function WorkspaceRules({ workspaceId }: { workspaceId: string | null }) {
  const editor = useRulesEditor(workspaceId)
  const { status, view, mayEdit } = editor
  // Kept here and not in MoreRules, which unmounts whenever status leaves 'loaded'; the group is
  // still expanded afterwards.
  const [expanded, setExpanded] = useState(false)

  return (
    <div className="flex flex-col gap-6">
      <PageHeader
        title={getSettingsRow('booking_rules').label}
        description={!mayEdit && PERMISSION_COPY.ownerOrAdminOnly}
      />
      {status === 'loading' && <PlaceholderRows rows={6} />}
      {status === 'failed' && <InlineRetryAlert message={RULES_COPY.loadFailed} onRetry={editor.reload} />}
      {status === 'loaded' && view && (
        <>
          {view.isDefault && mayEdit && <ProposalCard view={view} editor={editor} />}
          <MainRules view={view} editor={editor} />
          <WhatCustomersSee view={view} editor={editor} />
          <MoreRules view={view} editor={editor} expanded={expanded} onToggle={() => setExpanded(!expanded)} />
        </>
      )}
      {/* Also while the rules are read again, so that the sheet that caused it can slide away. */}
      {view && <RuleSheets view={view} editor={editor} />}
    </div>
  )
}
