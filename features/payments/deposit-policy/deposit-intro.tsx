/*
 * Presents deposits to a workspace that has not set them up yet, with a sample list, the benefits
 * and a way into the setup. WorkspaceDeposits shows it in place of the switch and the rows. It
 * reads no policy: the sample is built from fixed copy, partly the same labels as the real rows,
 * so a change to those shows up here too.
 */
import { CreditCard, ReceiptText, UserX } from 'lucide-react'
import { Link } from '@/core/router'
import { PERMISSION_COPY } from '@/core/shared-copy'
import { useWorkspaceAccess } from '@/core/workspace/use-workspace-access'
import { Button } from '@/kit/actions/button'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { StatusDot } from '@/kit/marks/status-dot'
import { FeatureIntro } from '@/kit/setup/feature-intro'
import { DEPOSIT_SETUP_PATH } from '../payment-settings-paths'
import { AMOUNT_COPY, INTRO_COPY as COPY, OUTCOME_LABELS, POLICY_COPY, TERMS_COPY } from './policy-copy'

/**
 * Feeds the sample row only, which reads as 20% of the visit's price. It is not a default for the
 * setup.
 */
const SAMPLE_PERCENT = 20

export function DepositIntro() {
  // Those who may not manage the workspace get the permission text where the setup link would be.
  const { canManage } = useWorkspaceAccess()
  return (
    <FeatureIntro
      title={COPY.title}
      specimen={
        <ListGroup>
          <ListRow
            title={COPY.sampleCustomer}
            description={COPY.sampleVisit}
            trailing={<StatusDot tone="success" label={COPY.sampleStatus} />}
          />
          <ListRow title={AMOUNT_COPY.title} trailing={AMOUNT_COPY.share(SAMPLE_PERCENT)} />
          <ListRow title={TERMS_COPY.noShow} trailing={OUTCOME_LABELS.forfeit} />
        </ListGroup>
      }
      benefits={[
        { icon: <CreditCard />, text: COPY.transfer },
        { icon: <ReceiptText />, text: COPY.receipt },
        { icon: <UserX />, text: COPY.noShow },
      ]}
      action={
        canManage ? (
          <Button asChild size="lg">
            <Link href={DEPOSIT_SETUP_PATH}>{POLICY_COPY.setUp}</Link>
          </Button>
        ) : (
          <p className="text-body-sm text-ink-2">{PERMISSION_COPY.ownerOrAdminOnly}</p>
        )
      }
    />
  )
}
