/*
 * Shows the message automations of the selected business, with their switches, a wallet warning
 * and a link to the history. `AutomationsScreen` calls `useWorkspaceAutomations` once and passes
 * the result down, so the rows and the drawer work on the same list and pending switches. Rows
 * only choose an entry; switching and removing happen in the drawer. `AlwaysOn` fills in fixed
 * entries when no listed automation has a `display`.
 */
import { MessageSquare, Wallet } from 'lucide-react'
import { useState } from 'react'
import { Link } from '@/core/router'
import { useLiveRead } from '@/core/use-changes'
import { useVorliChipAutomationKeys } from '@/features/assistant/use-vorli-chip-automation-keys'
import { Button } from '@/kit/actions/button'
import { Alert } from '@/kit/feedback/alert'
import { ErrorState } from '@/kit/feedback/error-state'
import { ListSkeleton } from '@/kit/feedback/list-skeleton'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { getSettingsRow, getTool } from '@/shell/base/navigation/catalog'
import { PageHeader } from '@/shell/base/page-header'
import type { Automation } from '../automation'
import {
  getAutomationDescription,
  getAutomationDisplayName,
  getWalletAlertCopy,
  isVorlaNotificationAutomation,
} from '../automation-display'
import { AUTOMATIONS_SUMMARY } from '../automation-keys'
import { alwaysOnAutomations, ROLE_LIMITED_COPY } from '../automation-labels'
import { AUTOMATION_TEMPLATES_PATH, automationRunsPath, WALLET_CHARGE_HREF } from '../automation-paths'
import { automationsApi } from '../automations-api'
import { isCreditRecipeAutomation } from '../credit-recipes'
import { AddButton } from '../manage/add-button'
import { AutomationDetailDrawer } from '../manage/automation-detail-drawer'
import { AutomationRows } from '../manage/automation-rows'
import { useWorkspaceAutomations } from '../manage/use-workspace-automations'
import { getAutomationGroupIcon } from './group-icon'
import { MESSAGES_COPY } from './messages-copy'
import { MessagesIntro } from './messages-intro'

const TITLE = getTool('automations').label
const { icon, href } = getSettingsRow('notification_history')
/**
 * It has an `href` and no `isEnabled`, so its row shows a chevron but no state dot.
 */
const HISTORY_ROW = { id: 'history', title: MESSAGES_COPY.history, icon, href }

const LIST_OPTIONS = {
  // Applied to the answer after it is read, so a business that has only the excluded kinds counts
  // as empty here.
  filter: (listed: Automation) => !isCreditRecipeAutomation(listed) && !isVorlaNotificationAutomation(listed),
  roleLimitedCopy: ROLE_LIMITED_COPY,
  listErrorCopy: MESSAGES_COPY.listFailed,
}

export function AutomationsScreen() {
  const list = useWorkspaceAutomations(LIST_OPTIONS)
  const { workspaceId, automations, isLoading, error, isRoleLimited } = list
  const walletAlert = getWalletAlertCopy(useLiveRead(AUTOMATIONS_SUMMARY, automationsApi.getSummary, workspaceId).data)
  // While loading this is null, which differs from an empty array, meaning that nothing is on. An
  // automation counts only if it is on and has a display key: one on with key k1, one off with k2
  // and one on without a display give just k1.
  useVorliChipAutomationKeys(
    isLoading ? null : automations.flatMap(({ isEnabled, display }) => (isEnabled && display?.key) || []),
  )

  // Must stay below the hooks above, since React needs the same hooks in the same order on every
  // render.
  if (!workspaceId) return <NoWorkspaceNotice />
  if (error) {
    return (
      <>
        <PageHeader title={TITLE} />
        <ErrorState title={error} onRetry={list.refetch} />
      </>
    )
  }

  // Stays false while loading, so the intro does not flash up before the first answer.
  const isEmpty = !isLoading && automations.length === 0
  // The button appears in one place at a time: in the header when there are automations, and large
  // inside the intro when there are none.
  const addButton = (size?: 'lg') => (
    <AddButton href={AUTOMATION_TEMPLATES_PATH} size={size} disabled={isRoleLimited}>
      {MESSAGES_COPY.add}
    </AddButton>
  )

  return (
    <div className="flex flex-col gap-5">
      <PageHeader title={TITLE} {...(!isEmpty && { description: MESSAGES_COPY.description, actions: addButton() })} />
      {isRoleLimited ? <Alert>{ROLE_LIMITED_COPY}</Alert> : walletAlert && <WalletAlert text={walletAlert} />}
      {isLoading ? (
        <ListSkeleton rows={5} />
      ) : (
        <>
          {isEmpty && <MessagesIntro action={addButton('lg')} />}
          <Automations list={list} />
          {/* A server that describes its automations lists these among them. */}
          {!automations.some(({ display }) => display) && <AlwaysOn />}
          <AutomationRows rows={[HISTORY_ROW]} />
        </>
      )}
    </div>
  )
}

/**
 * Rendered only when the role is not limited; the role notice takes its place otherwise.
 */
function WalletAlert({ text }: { text: string }) {
  const topUp = (
    <Button asChild variant="tonal" size="sm">
      <Link href={WALLET_CHARGE_HREF}>{MESSAGES_COPY.topUp}</Link>
    </Button>
  )
  return (
    <ListGroup aria-label={MESSAGES_COPY.wallet}>
      <ListRow leading={<Wallet />} title={MESSAGES_COPY.wallet} help={text} helpTone="warning" trailing={topUp} />
    </ListGroup>
  )
}

function Automations({ list }: { list: ReturnType<typeof useWorkspaceAutomations> }) {
  // Only the id is kept, because a stored automation would go on showing its old switch state.
  const [chosenId, choose] = useState<string>()
  const [removingId, setRemovingId] = useState<string>()
  // From the list, so that the drawer follows its switch and closes when it is removed.
  const chosen = list.automations.find(({ id }) => id === chosenId)

  async function remove(automation: Automation) {
    setRemovingId(automation.id)
    // `removeAutomation` reports its own failures and resolves to a result instead of rejecting,
    // so the marker below is cleared after a failure too. The drawer then stays open, because the
    // automation is still in the list.
    await list.removeAutomation(automation)
    setRemovingId(undefined)
  }

  // `isEnabled` already includes a switch still on its way, so the dot changes before the server
  // answers.
  const rows = list.automations.map((automation) => ({
    id: automation.id,
    title: getAutomationDisplayName(automation),
    description: getAutomationDescription(automation),
    icon: getAutomationGroupIcon(automation.display?.group),
    isEnabled: automation.isEnabled,
    onClick: () => choose(automation.id),
  }))

  return (
    <>
      {rows.length > 0 && <AutomationRows section="page" rows={rows} />}
      <AutomationDetailDrawer
        variant="configurable"
        open={Boolean(chosen)}
        onOpenChange={() => choose(undefined)}
        workspaceId={list.workspaceId}
        isRoleLimited={list.isRoleLimited}
        {...(chosen && {
          automation: chosen,
          title: getAutomationDisplayName(chosen),
          description: getAutomationDescription(chosen),
          runsHref: automationRunsPath(chosen),
          isRemoving: removingId === chosen.id,
          // `chosen` comes from the current render, and its name goes into the toast that follows
          // the switch.
          onToggle: (value) => list.setEnabled(chosen, value),
          onRemove: () => remove(chosen),
        })}
      />
    </>
  )
}

function AlwaysOn() {
  // The whole entry can be kept here, because these entries come from a fixed list and have no
  // switch that could change.
  const [chosen, choose] = useState<(typeof alwaysOnAutomations)[number]>()
  return (
    <>
      <AutomationRows
        heading={MESSAGES_COPY.alwaysOn}
        rows={alwaysOnAutomations.map((entry) => ({ ...entry, icon: MessageSquare, onClick: () => choose(entry) }))}
      />
      <AutomationDetailDrawer
        variant="always-on"
        open={Boolean(chosen)}
        onOpenChange={() => choose(undefined)}
        title={chosen?.title}
        description={chosen?.description}
      />
    </>
  )
}
