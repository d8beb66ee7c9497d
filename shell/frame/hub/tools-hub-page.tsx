/*
 * Puts the tools hub together: a title that links to the settings, the money cards, the grid of
 * tools and the latest news. The page reads the workspace id once and passes it to the grid and
 * the news row, which fetch for themselves. A slow answer therefore delays one mark or row and not
 * the page. The grid gives the same live values to every tile, and the tile decides which of them
 * concerns it.
 */
import { BadgeAlert } from 'lucide-react'
import { Link } from '@/core/router'
import { useWorkspaceAccess } from '@/core/workspace/use-workspace-access'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { useCanManageAgent } from '@/features/assistant/use-can-manage-agent'
import { useAutomationsSummary } from '@/features/automations/use-automations-summary'
import { MoneyCards } from '@/features/home/money-cards'
import { useNews } from '@/features/home/use-news'
import { useSettleCount } from '@/features/orders/use-settle-count'
import { Button } from '@/kit/actions/button'
import { PageTitle } from '@/kit/chrome/page-title'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { IconCircle } from '@/kit/marks/icon-circle'
import { NEWS_PAGE, SETTINGS_INDEX, TOOLS_HUB, visibleTools } from '@/shell/base/navigation/catalog'
import { TOOLS_COPY } from './hub-copy'
import { ToolTile } from './tool-tile'

/**
 * Two filters apply: the role decides in `visibleTools`, then the wallet is dropped for whoever
 * can manage the agent. Positions are counted after both: of settle, wallet and another tool, an
 * owner has the last at 2 and staff at 3.
 */
function ToolsGrid({ workspaceId }: { workspaceId: string | null }) {
  const { role } = useWorkspaceAccess()
  const canManage = useCanManageAgent()
  // Undefined while the summary is on its way; the grid is drawn meanwhile, without a wallet mark.
  const walletState = useAutomationsSummary(workspaceId).data?.wallet?.state
  const { count } = useSettleCount()
  // Owners and admins reach the wallet through its money card.
  const tools = visibleTools({ role }).filter(({ badge }) => !canManage || badge !== 'wallet')

  // `hub.test.tsx` tells the wallet tile from the money card's button by this `nav`, so the tiles
  // have to stay inside it.
  return (
    <nav aria-label={TOOLS_HUB.label} className="rounded-card bg-surface p-2 shadow-card md:p-4">
      <ul className="grid grid-cols-4 gap-y-1">
        {tools.map((tool, index) => (
          <li key={tool.key} className="min-w-0">
            <ToolTile tool={tool} position={index + 1} walletState={walletState} settleCount={count} />
          </li>
        ))}
      </ul>
    </nav>
  )
}

function LatestNewsRow({ workspaceId }: { workspaceId: string | null }) {
  // One item is shown although four are asked for. The test refreshes a cache key that contains
  // this 4, so the two change together.
  const { data: news } = useNews(workspaceId, { limit: 4 })
  // Takes the first item as the latest and does not sort, so it relies on the order of the answer.
  const latest = news?.items[0]
  // Loading, a failed read and an empty list all look the same here: no row, and no empty group
  // with a label.
  if (!latest) return null

  // The dot carries a hidden word for screen readers and appears from one unseen item on.
  // Comparing with zero gives false, which React does not draw, whereas a bare 0 would be printed.
  return (
    <ListGroup aria-label={NEWS_PAGE.label}>
      <ListRow
        asChild
        size="icon"
        title={NEWS_PAGE.label}
        description={latest.title}
        leading={
          <IconCircle section="page" className="bg-(--sec-soft) text-(--sec-ink)">
            <BadgeAlert />
          </IconCircle>
        }
        trailing={
          news.unseenCount > 0 && (
            <span className="block size-2 rounded-full bg-brand">
              <span className="sr-only">{TOOLS_COPY.unseenNews}</span>
            </span>
          )
        }
      >
        <Link href={NEWS_PAGE.href} />
      </ListRow>
    </ListGroup>
  )
}

export function ToolsHubPage() {
  const workspaceId = useWorkspaceId()
  return (
    <div className="mx-auto flex w-full max-w-2xl flex-col gap-5">
      <PageTitle
        title={TOOLS_HUB.label}
        action={
          <Button asChild variant="neutral">
            <Link href={SETTINGS_INDEX.href}>
              <SETTINGS_INDEX.icon data-icon="inline-start" />
              {SETTINGS_INDEX.label}
            </Link>
          </Button>
        }
      />
      <MoneyCards place="tools" />
      <ToolsGrid workspaceId={workspaceId} />
      <LatestNewsRow workspaceId={workspaceId} />
    </div>
  )
}
