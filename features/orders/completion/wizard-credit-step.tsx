/*
 * Puts the order's credit card into the wizard. A change made there runs the wizard's loadData,
 * which rereads the credit options and the visit together, so the totals of later steps follow.
 */
import { useWorkspaceAccess } from '@/core/workspace/use-workspace-access'
import { OrderCreditCard } from '@/features/automations/order-credit-card'
import { WIZARD_STEP_HINTS } from './completion-copy'
import type { WizardStepProps } from './use-order-completion-wizard'
import { WizardStepHeading } from './wizard-step-frame'

export function WizardCreditStep({ wizard, order }: WizardStepProps) {
  const { isOwner } = useWorkspaceAccess()
  return (
    <>
      <WizardStepHeading wizard={wizard} hint={WIZARD_STEP_HINTS.credit} />
      <OrderCreditCard
        inline
        order={order}
        workspaceId={wizard.workspaceId}
        isOwner={isOwner}
        onChanged={wizard.loadData}
      />
    </>
  )
}
