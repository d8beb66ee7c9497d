/*
 * Puts the knowledge base of the current workspace on one page: a form for adding texts above the
 * list of stored ones. The outer component settles which workspace is meant, and the inner one
 * loads its documents once and hands the same object to form and list. Those who may not manage
 * see a notice in place of the form but can still read the list.
 */
import { PERMISSION_COPY } from '@/core/shared-copy'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Separator } from '@/kit/containers/separator'
import { Alert, AlertDescription } from '@/kit/feedback/alert'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'
import { PageHeader } from '@/shell/base/page-header'
import { useCanManageAgent } from '../use-can-manage-agent'
import { KNOWLEDGE_COPY } from './knowledge-copy'
import { KnowledgeForm } from './knowledge-form'
import { KnowledgeList } from './knowledge-list'
import { useKnowledgeDocuments } from './use-knowledge-documents'

export function KnowledgePage() {
  // Without an id the inner component is not mounted, so no documents are requested. The id is
  // also its key: switching workspaces mounts it afresh, and neither a half-typed text nor an open
  // delete question carries over to the other workspace.
  const workspaceId = useWorkspaceId()
  return (
    <div className="flex max-w-2xl flex-col gap-6">
      <PageHeader title={KNOWLEDGE_COPY.title} description={KNOWLEDGE_COPY.description} />
      {workspaceId ? <Knowledge key={workspaceId} workspaceId={workspaceId} /> : <NoWorkspaceNotice />}
    </div>
  )
}

function Knowledge({ workspaceId }: { workspaceId: string }) {
  // Decides both the form and the delete buttons, so the two cannot disagree.
  const canManage = useCanManageAgent()
  // Called here rather than in each child, so that `add` from the form and `remove` from the list
  // change the very documents that are drawn.
  const knowledge = useKnowledgeDocuments(workspaceId)
  return (
    <>
      {canManage ? (
        <KnowledgeForm onAdd={knowledge.add} />
      ) : (
        <Alert>
          <AlertDescription>{PERMISSION_COPY.ownerOrAdminOnly}</AlertDescription>
        </Alert>
      )}
      <Separator />
      <KnowledgeList knowledge={knowledge} canManage={canManage} />
    </>
  )
}
