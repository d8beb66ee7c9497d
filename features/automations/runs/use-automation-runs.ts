/*
 * Reads an automation's runs page by page and its display name beside them. The first page comes
 * through `useRead`; `loadMore` fetches the next one and writes the joined list back into the same
 * data, so the caller sees a single growing list.
 */
import { useState } from 'react'
import { readList } from '@/core/api/read-answer'
import { errorCodeOf } from '@/core/errors/app-error'
import { useRead } from '@/core/use-read'
import { toast } from '@/kit/feedback/toast'
import { getAutomationDisplayName, UNNAMED_AUTOMATION } from '../automation-display'
import { automationsApi } from '../automations-api'
import { RUNS_COPY } from './runs-copy'

const PAGE_SIZE = 25

async function readRuns(workspaceId: string, automationId: string, page: number) {
  const { runs, pagination } = await automationsApi.getAutomationRuns(workspaceId, automationId, {
    page,
    limit: PAGE_SIZE,
  })
  // With 3 pages, page 1 gives `nextPage` 2 and page 3 gives null. An answer without pagination
  // counts as the last page.
  return {
    runs: readList(runs),
    nextPage: pagination && pagination.page < pagination.pages ? pagination.page + 1 : null,
  }
}

/**
 * The name is looked up in the workspace's list of automations. An id that is not there gives
 * undefined, which the hook turns into `UNNAMED_AUTOMATION`.
 */
async function readName(workspaceId: string, automationId: string) {
  const automation = (await automationsApi.getAutomations(workspaceId)).automations.find(
    ({ id }) => id === automationId,
  )
  return automation && getAutomationDisplayName(automation)
}

export function useAutomationRuns(workspaceId: string | null, automationId: string | null) {
  const { status, data, error, reload, setData } = useRead(readRuns, workspaceId, automationId, 1)
  // A separate read, so a name that fails to load does not put the runs in an error state.
  const name = useRead(readName, workspaceId, automationId).data ?? UNNAMED_AUTOMATION
  const [isLoadingMore, setLoadingMore] = useState(false)

  async function loadMore() {
    if (!workspaceId || !automationId || !data?.nextPage) return
    setLoadingMore(true)
    try {
      const { runs, nextPage } = await readRuns(workspaceId, automationId, data.nextPage)
      // Each run since the first page has pushed one that is shown onto this page.
      const shown = new Set(data.runs.map(({ id }) => id))
      setData({ runs: [...data.runs, ...runs.filter(({ id }) => !shown.has(id))], nextPage })
    } catch {
      // The data is left as it was, `nextPage` included, so the same page can be asked for again.
      toast.error(RUNS_COPY.moreFailed)
    }
    // Reached after success and failure alike, because the catch does not throw again.
    setLoadingMore(false)
  }

  const failure = errorCodeOf(error) === 'WORKSPACE_AUTOMATION_NOT_FOUND' ? RUNS_COPY.notFound : RUNS_COPY.loadFailed
  return {
    name,
    runs: data?.runs,
    error: status === 'failed' ? failure : null,
    hasMore: Boolean(data?.nextPage),
    isLoadingMore,
    loadMore,
    retry: reload,
  }
}
