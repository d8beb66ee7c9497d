/*
 * Leads through the steps that close an appointment, from the customer to the final note. One
 * wizard object holds the order and the current step, and the steps, the invoice issuer and the
 * closing all work on it. The steps before the last share a footer that saves where needed and
 * moves on; the last step gets the closing instead. An order that is already finished is
 * redirected to its own page.
 */
import { useRef, useState } from 'react'
import { Redirect, useRouter } from '@/core/router'
import { isAtEntrance } from '@/core/router/history'
import { formatCustomerName } from '@/features/customers/customer'
import { Button } from '@/kit/actions/button'
import { ErrorState } from '@/kit/feedback/error-state'
import { FlowPage } from '@/shell/base/flow-page'
import { useFormExit } from '@/shell/base/use-form-exit'
import { useSave } from '@/shell/base/use-save'
import { useUnsavedLeave } from '@/shell/base/use-unsaved-leave'
import { orderPath } from '../order-paths'
import { WIZARD_COPY as COPY } from './completion-copy'
import { type InvoiceIssuer, useInvoiceIssuer } from './use-invoice-issuer'
import { useOrderClosing } from './use-order-closing'
import { useOrderCompletionWizard, type WizardStepProps } from './use-order-completion-wizard'
import { formatVisitTime } from './visit-time'
import { WizardCloseStep } from './wizard-close-step'
import { WizardCreditStep } from './wizard-credit-step'
import { type CustomerStepHandle, WizardCustomerStep } from './wizard-customer-step'
import { WizardInvoiceStep } from './wizard-invoice-step'
import { WizardItemsStep } from './wizard-items-step'
import { WizardFooter, WizardWaiting } from './wizard-step-frame'
import { isOrderFinished } from './wizard-steps'

export function OrderCompletionWizard({ orderId, workspaceId }: { orderId: string; workspaceId: string }) {
  const router = useRouter()
  const wizard = useOrderCompletionWizard(orderId, workspaceId)
  const { order, isLoading, error, currentStep, currentStepKey } = wizard
  // Held above the steps, so that an invoice being issued outlasts the step that started it.
  const issuer = useInvoiceIssuer(wizard)
  // `replace` drops the wizard from the history, so going back from the order does not reopen it.
  const finish = useFormExit(() => router.replace(orderPath(orderId)))
  const closing = useOrderClosing(wizard, finish)

  const isFinished = !isLoading && order !== null && isOrderFinished(order)
  // Steps count from 1, so leaving the first one is not guarded. A finished order and a closing
  // under way are left out too, because the wizard then leaves by itself.
  const isUnderWay = currentStep > 1 && !isLoading && !error && !isFinished && !closing.isClosing
  const guard = useUnsavedLeave(isUnderWay, () => router.push(orderPath(orderId)))

  // The wizard's own customer comes before the copy inside the order.
  const named = wizard.customer ?? order?.customer
  const title = named ? formatCustomerName(named.firstName, named.lastName) : isLoading ? COPY.loading : COPY.title
  const visitTime = formatVisitTime(order)

  return (
    <FlowPage title={title} progress={{ step: currentStep, total: wizard.steps.length }} onClose={guard.ask}>
      {visitTime && <p className="-my-2 text-body-sm text-ink-2">{visitTime}</p>}
      {isFinished && <Redirect to={orderPath(orderId)} />}
      {error ? (
        <ErrorState title={COPY.loadFailed} body={error} onRetry={wizard.loadData} />
      ) : isLoading || isFinished || !order ? (
        <WizardWaiting text={COPY.loading} />
      ) : currentStepKey === 'close' ? (
        <WizardCloseStep wizard={wizard} order={order} closing={closing} />
      ) : (
        <StepBeforeClosing wizard={wizard} order={order} issuer={issuer} />
      )}
      {guard.sheet}
    </FlowPage>
  )
}

/** Every step but the last, over the bar that they share. */
function StepBeforeClosing({ issuer, ...step }: WizardStepProps & { issuer: InvoiceIssuer }) {
  const { wizard, order } = step
  const { currentStep, currentStepKey } = wizard
  const router = useRouter()
  const customerStep = useRef<CustomerStepHandle>(null)
  // Starts as false, so the first step cannot be left forward until `WizardCustomerStep` reports
  // that it is ready. The other steps ignore it.
  const [isCustomerReady, setCustomerReady] = useState(false)
  const { busy: isSaving, save } = useSave()
  const isFirst = currentStepKey === 'customer'
  const isStepDone = wizard.canProceedFromStep(currentStep)

  async function goOn() {
    // The ref is filled only while the customer step is mounted, so the other steps go straight
    // on. In the customer step a save that does not succeed keeps the wizard where it is. The
    // function is passed on without its handle and must not depend on `this`.
    const persist = customerStep.current?.persistBeforeNext
    if (!persist || (await save(persist))) wizard.goNext()
  }

  // At the entrance the order's page takes the place of the wizard; otherwise the person returns
  // to where they came from.
  const leave = () => (isAtEntrance() ? router.replace(orderPath(order.id)) : router.back())

  return (
    <>
      {isFirst && (
        <WizardCustomerStep {...step} ref={customerStep} isSaving={isSaving} onReadyChange={setCustomerReady} />
      )}
      {currentStepKey === 'items' && <WizardItemsStep {...step} />}
      {currentStepKey === 'credit' && <WizardCreditStep {...step} />}
      {currentStepKey === 'invoice' && <WizardInvoiceStep {...step} issuer={issuer} />}
      <WizardFooter>
        <Button
          type="button"
          variant="outline"
          size="lg"
          // A line that changed while the invoice is on its way would leave an outdated sum on screen.
          disabled={issuer.isIssuing}
          onClick={isFirst ? leave : wizard.goBack}
        >
          {isFirst ? COPY.leave : COPY.previous}
        </Button>
        <Button
          type="button"
          variant={currentStepKey === 'invoice' && !isStepDone ? 'neutral' : 'default'}
          size="lg"
          busy={isSaving}
          disabled={!isStepDone || (isFirst && !isCustomerReady)}
          onClick={goOn}
        >
          {isSaving ? COPY.saving : COPY.next}
        </Button>
      </WizardFooter>
    </>
  )
}
