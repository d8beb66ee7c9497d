/*
 * Shows the documents of a workspace with their learning status and lets managers delete them. The
 * outer component owns the delete question: a row's button stores its document and opens the
 * sheet, and confirming removes it through the shared `knowledge` object. The inner component only
 * draws, choosing between error, skeleton, empty state and rows. Permission travels down as the
 * presence of `onDelete`.
 */
import { BookOpen, Trash2 } from 'lucide-react'
import { useState } from 'react'
import { Button } from '@/kit/actions/button'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { ErrorState } from '@/kit/feedback/error-state'
import { ListSkeleton } from '@/kit/feedback/list-skeleton'
import { toast } from '@/kit/feedback/toast'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { StatusDot } from '@/kit/marks/status-dot'
import { ConfirmSheet } from '@/kit/overlays/confirm-sheet'
import { useSave } from '@/shell/base/use-save'
import type { KnowledgeDocument } from '../model/records'
import { KNOWLEDGE_COPY, KNOWLEDGE_STATUS_MARKS } from './knowledge-copy'
import type { KnowledgeDocuments } from './use-knowledge-documents'

interface KnowledgeListProps {
  /**
   * Comes from the parent, so that a text added through the form shows up in this same list.
   */
  knowledge: KnowledgeDocuments
  canManage: boolean
}

export function KnowledgeList({ knowledge, canManage }: KnowledgeListProps) {
  // The document outlasts the question, so that the sheet keeps its title while it closes.
  const [asked, setAsked] = useState<KnowledgeDocument>()
  // Kept apart from `asked`: closing the sheet changes only this flag.
  const [isAsking, setAsking] = useState(false)
  const { busy, save } = useSave()

  // The order matters: when `remove` rejects, neither the closing nor the success toast is
  // reached, so the sheet stays open on the same document and can be confirmed again.
  const confirm = () =>
    save(async () => {
      // `asked` is undefined until the first question; the check mainly satisfies the type, as the
      // sheet opens only after it is set.
      if (asked) await knowledge.remove(asked.id)
      setAsking(false)
      toast.success(KNOWLEDGE_COPY.deleted)
    })

  // Replaces whichever document an earlier question left behind, so the title always fits the row
  // that was pressed.
  function askToDelete(document: KnowledgeDocument) {
    setAsked(document)
    setAsking(true)
  }

  return (
    <>
      <Documents knowledge={knowledge} onDelete={canManage ? askToDelete : undefined} />
      <ConfirmSheet
        destructive
        open={isAsking}
        onOpenChange={setAsking}
        title={
          asked?.title ? (
            <>
              «<bdi>{asked.title}</bdi>»{KNOWLEDGE_COPY.deleteQuestion}
            </>
          ) : (
            KNOWLEDGE_COPY.deleteUntitled
          )
        }
        description={KNOWLEDGE_COPY.deleteDescription}
        confirmLabel={KNOWLEDGE_COPY.deleteConfirm}
        pending={busy}
        onConfirm={confirm}
      />
    </>
  )
}

interface DocumentsProps {
  knowledge: KnowledgeDocuments
  /** Absent for those who may only look. */
  onDelete?: (document: KnowledgeDocument) => void
}

function Documents({ knowledge: { documents, hasFailed, reload }, onDelete }: DocumentsProps) {
  // Must come before the skeleton: a failed first load has no documents either and would otherwise
  // look like endless loading. `hasFailed` is false while older data is at hand, so a failed
  // refresh leaves the list standing.
  if (hasFailed) return <ErrorState title={KNOWLEDGE_COPY.loadFailed} onRetry={reload} />
  // Undefined means not loaded yet, unlike an empty list.
  if (!documents) return <ListSkeleton rows={2} />
  if (documents.length === 0) {
    // Whoever may delete may also add, so the same callback picks between the invitation to save a
    // first text and the note that the owner has added none.
    const description = onDelete ? KNOWLEDGE_COPY.emptyForManagers : KNOWLEDGE_COPY.emptyForOthers
    return <AppEmptyState size="compact" icon={BookOpen} title={KNOWLEDGE_COPY.emptyTitle} description={description} />
  }
  // Titles are wrapped in `bdi` because they may run in either direction and must not reorder the
  // text around them. Without `onDelete` a row has no trailing button at all.
  return (
    <ListGroup>
      {documents.map((document) => (
        <ListRow
          key={document.id}
          title={<bdi>{document.title}</bdi>}
          description={<StatusDot {...KNOWLEDGE_STATUS_MARKS[document.status]} />}
          error={document.status === 'failed' && KNOWLEDGE_COPY.notLearned}
          trailing={
            onDelete && (
              <Button
                type="button"
                variant="ghost"
                size="icon-sm"
                aria-label={KNOWLEDGE_COPY.deleteNamed(document.title)}
                onClick={() => onDelete(document)}
              >
                <Trash2 aria-hidden />
              </Button>
            )
          }
        />
      ))}
    </ListGroup>
  )
}
