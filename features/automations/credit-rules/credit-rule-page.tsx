/*
 * Shows one credit rule, found by the `kind` in the address, with its settings, a preview of its
 * message, its history and its removal. The list from `useCreditRules` is the source of the rule,
 * and `RuleSettings` gets that same object to work with. A change in the rule's merged numbers
 * gives the preview a new revision. Removal holds on to the rule in local state until the page is
 * left.
 */
import { History } from 'lucide-react'
import { useState } from 'react'
import { Link, useQuery, useRouter } from '@/core/router'
import { Button } from '@/kit/actions/button'
import { Alert } from '@/kit/feedback/alert'
import { ErrorState } from '@/kit/feedback/error-state'
import { ListSkeleton } from '@/kit/feedback/list-skeleton'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { PageHeader } from '@/shell/base/page-header'
import { usePageHeader } from '@/shell/base/page-header-store'
import { useFormExit } from '@/shell/base/use-form-exit'
import type { Automation } from '../automation'
import { getAutomationDescription, getAutomationDisplayName, isAutomationRemovable } from '../automation-display'
import { CUSTOMER_CREDITS_PATH, creditRuleRunsPath } from '../automation-paths'
import { getAutomationRecipeConfig, isCashbackRecipe } from '../credit-recipes'
import { DRAWER_COPY } from '../manage/manage-copy'
import { SmsBubbleSkeleton, SmsPreview } from '../manage/sms-preview'
import { useAutomationPreview } from '../manage/use-automation-preview'
import {
  CASHBACK_REFUND_NOTE,
  CREDIT_RULE_COPY as COPY,
  CREDIT_LIST_ERROR_COPY,
  CREDIT_ROLE_LIMITED_COPY,
  formatCreditStats30dLine,
} from './credit-rules-copy'
import { RuleSettings } from './rule-settings'
import { useCreditRules } from './use-credit-rules'

export function CreditRuleScreen() {
  const router = useRouter()
  // Replaces the history entry, so that going back does not return to the page of a removed rule.
  const leave = useFormExit(() => router.replace(CUSTOMER_CREDITS_PATH))
  const kind = useQuery().get('kind')
  const rules = useCreditRules()
  const { workspaceId, error, isRoleLimited } = rules
  // Stays on screen until the list has taken this page's place.
  const [removing, setRemoving] = useState<Automation>()
  // `kind` may be a recipe key or the id of an automation, and the first match in the list is
  // shown; without a `kind` nothing matches. The rule being removed comes first, because once it
  // is out of the list the page would turn to "not found" before it closes.
  const rule = removing ?? rules.automations.find(({ id, display }) => kind && (display?.key === kind || id === kind))
  usePageHeader({ title: rule && getAutomationDisplayName(rule) })

  // The settings are the revision: a count of saves would start again at each visit, and find the earlier texts.
  const revision = rule && JSON.stringify(getAutomationRecipeConfig(rule))
  // Called before the early returns, as hooks must run in the same order on each render, so `rule`
  // can still be undefined here.
  const preview = useAutomationPreview(workspaceId, rule && { kind: 'automation', id: rule.id }, true, revision)

  // The rule is kept before the wait starts, which also sets the button busy. After 'removed' it
  // stays kept while the page closes; after another result it is let go, and the page shows the
  // list's rule again.
  async function remove(removed: Automation) {
    setRemoving(removed)
    if ((await rules.removeAutomation(removed, COPY)) === 'removed') leave()
    else setRemoving(undefined)
  }

  // Comes before the loading check, so a missing workspace ends in an error with a retry and not
  // in an endless placeholder.
  if (error || !workspaceId) {
    return <ErrorState title={COPY.loadFailed} body={error ?? CREDIT_LIST_ERROR_COPY} onRetry={rules.refetch} />
  }
  if (rules.isLoading) {
    return (
      <div className="flex flex-col gap-6">
        <ListSkeleton rows={3} />
        <SmsBubbleSkeleton />
      </div>
    )
  }
  // Only reached once the list has been read, so a rule that is still loading is not called
  // missing. The retry of this error leads back to the list.
  if (!rule) return <ErrorState title={COPY.notFound} body={COPY.notFoundBody} onRetry={() => leave()} />

  // The key on `RuleSettings` starts its state afresh when the page turns to another rule, so that
  // values typed for one do not end up in the next.
  return (
    <div className="flex flex-col gap-5">
      <PageHeader title={getAutomationDisplayName(rule)} description={getAutomationDescription(rule)} />
      {isRoleLimited && <Alert>{CREDIT_ROLE_LIMITED_COPY}</Alert>}
      <RuleSettings key={rule.id} rule={rule} rules={rules} />
      <SmsPreview caption={DRAWER_COPY.smsToCustomer} {...preview} />
      {isCashbackRecipe(rule.display?.key) && <p className="text-body-sm text-ink-2">{CASHBACK_REFUND_NOTE}</p>}
      <ListGroup>
        <ListRow
          asChild
          leading={<History />}
          title={COPY.history}
          description={formatCreditStats30dLine(rule.stats30d)}
        >
          <Link href={creditRuleRunsPath(rule)} />
        </ListRow>
      </ListGroup>
      {isAutomationRemovable(rule) && (
        <Button
          variant="text"
          className="self-center text-danger"
          busy={Boolean(removing)}
          disabled={isRoleLimited}
          onClick={() => remove(rule)}
        >
          {DRAWER_COPY.remove}
        </Button>
      )}
    </div>
  )
}
