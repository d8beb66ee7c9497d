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
      const { tagline, logo, logoColors, published, draft, ...details } = page
      const theme = { brand: { tagline, logo, logoColors }, published, draft }
      return ok({ workspaceOnline: { ...details, theme, recommendedTheme: null } satisfies WorkspaceOnline })
    }),
  ],
}
