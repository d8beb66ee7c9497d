import type { WorkspaceOnline } from '@/features/public-page/workspace-online'
import { ok, refuse } from '../platform/answers'
import { type Area, route } from '../platform/route'
import { onlinePages } from '../records/online-pages'

const ONLINE_PAGE_COPY = { notSetUp: 'صفحهٔ اختصاصی هنوز فعال نشده است.' }

export const onlinePageArea: Area = {
  routes: [
    route('GET /workspace/workspaces/:workspaceId/online', { need: 'member' }, ({ store, workspace }) => {
      const [page] = store.list(onlinePages, { workspaceId: workspace.id })
      if (!page) refuse(402, 'WORKSPACE_ONLINE_NOT_SETUP', ONLINE_PAGE_COPY.notSetUp)
      const { id, slug, status, theme = { published: null, draft: null } } = page
      return ok({ workspaceOnline: { id, slug, status, theme } satisfies WorkspaceOnline })
    }),
  ],
}
