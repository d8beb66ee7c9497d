/*
 * Turns deposits on or off for a workspace and explains the present state under the switch. The
 * switch shows the stored setting, so it moves only once a save has been answered and the new
 * policy comes back down as a prop.
 */
import { Link } from '@/core/router'
import { PERMISSION_COPY } from '@/core/shared-copy'
import { Button } from '@/kit/actions/button'
import { Alert } from '@/kit/feedback/alert'
import { toast } from '@/kit/feedback/toast'
import { ListGroup } from '@/kit/lists/list-group'
import { SwitchRow } from '@/kit/lists/switch-row'
import { DEPOSIT_GAP_COPY, depositEligibilityGaps } from '../deposit-eligibility'
import { PAYMENT_METHODS_PATH } from '../payment-settings-paths'
import { SETTINGS_COPY as COPY, POLICY_COPY } from './policy-copy'
import type { Policy } from './policy-requests'
import type { PolicyEditing } from './use-deposit-policy'

export function DepositSwitch({ policy, mayEdit, saving, change }: PolicyEditing & { policy: Policy }) {
  const { enabled, appliesTo } = policy.settings
  // Only the first gap is used, so the owner is told one thing to fix at a time; it is undefined
  // when nothing is lacking.
  const [gap] = depositEligibilityGaps(policy.eligibility)

  // The order matters: lack of permission outranks the state, and a gap is named only while
  // deposits are off, where it explains the disabled switch.
  function help() {
    if (!mayEdit) return PERMISSION_COPY.ownerOrAdminOnly
    if (enabled) return COPY.isOn(appliesTo)
    return gap ? COPY.needs(DEPOSIT_GAP_COPY[gap]) : COPY.isOff
  }

  // A save that did not succeed ends here without a success toast; useDepositPolicy supplies the
  // failure text.
  async function turn(on: boolean) {
    if (!(await change({ enabled: on }))) return
    if (on) toast.success(POLICY_COPY.switchedOn)
    else toast.success(COPY.switchedOff, { description: COPY.switchedOffHint })
  }

  // A gap blocks turning on but not turning off: a policy that is already on gets the warning and
  // keeps a working switch.
  return (
    <>
      {enabled && gap && (
        <Alert variant="warning" className="flex flex-wrap items-center justify-between gap-x-4 gap-y-2">
          <p>{COPY.noCard}</p>
          <Button asChild variant="neutral" size="sm" className="bg-surface">
            <Link href={PAYMENT_METHODS_PATH}>{COPY.addCard}</Link>
          </Button>
        </Alert>
      )}
      <ListGroup>
        <SwitchRow
          title={COPY.takeDeposits}
          help={help()}
          checked={enabled}
          disabled={!mayEdit || saving || (!enabled && gap !== undefined)}
          onCheckedChange={turn}
        />
      </ListGroup>
    </>
  )
}
