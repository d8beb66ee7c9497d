/*
 * Walks a manager through three steps, card, amount and rules, and switches deposits on at the
 * end. The card is saved when its own step is left, whereas the amount and the rules gather in one
 * draft that is sent only by the last submit. A single form serves all the steps: submitting
 * checks the current step, saves the card if it is being edited, then moves on or switches
 * deposits on. Card, draft and position live above the step bodies, so going back loses nothing
 * although each body is mounted anew.
 */
import { Pencil } from 'lucide-react'
import { type SubmitEvent, useState } from 'react'
import { changedSince } from '@/core/changed-fields'
import { useRouter } from '@/core/router'
import { sameJson } from '@/core/same-json'
import { useWorkspaceAccess } from '@/core/workspace/use-workspace-access'
import { Button } from '@/kit/actions/button'
import { StickyFormActions } from '@/kit/chrome/sticky-form-actions'
import { Alert } from '@/kit/feedback/alert'
import { toast } from '@/kit/feedback/toast'
import { useAttempt } from '@/kit/forms/use-attempt'
import { OVERLAY_COPY } from '@/kit/overlays/overlay-copy'
import { StepProgress } from '@/kit/setup/step-progress'
import { useFormPage } from '@/shell/base/use-form-page'
import type { BankTransferErrors } from '../bank-transfer/bank-transfer'
import { BANK_TRANSFER_COPY } from '../bank-transfer/bank-transfer-copy'
import { BankTransferFields } from '../bank-transfer/bank-transfer-fields'
import { DepositCardDetails } from '../bank-transfer/deposit-card-details'
import { depositCardField } from '../deposit-eligibility'
import { DepositAmountFields } from '../deposit-policy/deposit-amount-fields'
import { POLICY_COPY } from '../deposit-policy/policy-copy'
import { AMOUNT_FIELDS, errorsAmong, NOTE_FIELDS } from '../deposit-policy/policy-editor'
import { policyFailureText, savePolicy } from '../deposit-policy/policy-requests'
import type { DepositSettings, DepositSettingsErrors } from '../deposit-settings'
import type { PaymentMethod } from '../payment-method'
import { DEPOSIT_SETTINGS_PATH } from '../payment-settings-paths'
import { DepositRulesFields } from './deposit-rules-fields'
import { DepositSummaryRows, depositRulesRows } from './deposit-summary-rows'
import { DEPOSIT_SETUP_COPY as COPY, SETUP_STEPS, type SetupStepKey, STEP_COPY } from './setup-copy'
import { StepBody, type StepMove } from './step-body'
import { useCardStep } from './use-card-step'

interface SetupWizardProps {
  workspaceId: string
  settings: DepositSettings
  methods: PaymentMethod[]
}

export function SetupWizard({ workspaceId, settings, methods }: SetupWizardProps) {
  const router = useRouter()
  // Step and direction change in one state, so a body is never mounted with the direction of an
  // earlier move. The first step has no direction, which leaves it without an entrance and without
  // moving the focus.
  const [{ step, move }, setPlace] = useState<{ step: SetupStepKey; move: StepMove | null }>({
    step: 'card',
    move: null,
  })
  const card = useCardStep(workspaceId, methods)
  const [draft, setDraft] = useState(settings)
  // `changesIn` is itself a function, so it has to be returned from an initializer: handed
  // straight to `useState`, it would be called as the initializer. It keeps comparing with the
  // settings the wizard opened with.
  const [changesIn] = useState(() => changedSince(settings))
  const [editsRules, setEditsRules] = useState(false)
  // Only the faults of the step on screen are passed, so an error in a later step can't block this
  // one. The rules step checks just the note fields, and a card that is not being edited has no
  // faults.
  const attempt = useAttempt<BankTransferErrors & DepositSettingsErrors>(
    step === 'card' ? card.faults : errorsAmong(step === 'amount' ? AMOUNT_FIELDS : NOTE_FIELDS, draft),
  )
  // Unsaved work is either an edited card or a draft that differs from the stored settings. While
  // the card is being saved, the page doesn't count as dirty.
  const policy = useFormPage({
    isDirty: !card.busy && (card.isDirty || !sameJson(draft, settings)),
    exit: () => router.replace(DEPOSIT_SETTINGS_PATH),
    toastText: (error) => policyFailureText(error, COPY.switchOnFailed),
  })
  // The card and the policy are saved by separate hooks; joined here, either save locks the fields
  // and buttons of the whole form.
  const busy = card.busy || policy.busy

  // The neighbours are undefined at the ends, and that drives the buttons. At "card" the index is
  // 0, so `previous` is missing and the first button leaves the page; at "rules" it is 2, so
  // `next` is missing and submitting switches deposits on.
  const index = SETUP_STEPS.indexOf(step)
  const previous = SETUP_STEPS[index - 1]
  const next = SETUP_STEPS[index + 1]

  // One attempt serves all three steps, so it is reset with every move; otherwise the outcome of
  // one step's check would carry into the next.
  function go(step: SetupStepKey, move: StepMove) {
    attempt.reset()
    setPlace({ step, move })
  }

  // Sends the changed fields together with `enabled: true`, so deposits are switched on even when
  // the draft was left as it was. If saving throws, the success toast is skipped and the error
  // goes to `policy.save`, which called this.
  async function switchOn() {
    await savePolicy(workspaceId, { ...changesIn(draft), enabled: true }, draft)
    toast.success(POLICY_COPY.switchedOn, { description: COPY.switchedOnHint })
  }

  // Each check guards the next: a submit during a save does nothing, a step with faults stays put,
  // and the card is written only after it has passed.
  async function submit(event: SubmitEvent<HTMLFormElement>) {
    event.preventDefault()
    if (busy || !attempt.passes(event.currentTarget)) return
    // A card that is merely shown is not saved again. When `save` gives false the step stays,
    // which also lets the user look at a stored card that differs from what was typed.
    if (step === 'card' && card.isEditing && !(await card.save())) return
    if (next) go(next, 'forward')
    else await policy.save(switchOn)
  }

  // The same editor goes to the amount and the rules fields, so both work on one draft.
  const editor = {
    draft,
    // Merging into the current state rather than the rendered `draft` keeps both changes when two
    // patches arrive before the next render.
    patch: (fields: Partial<DepositSettings>) => setDraft((current) => ({ ...current, ...fields })),
    errors: attempt.errors,
    disabled: busy,
  }

  return (
    <>
      <form noValidate onSubmit={submit}>
        <StepProgress step={index + 1} total={SETUP_STEPS.length} className="mb-5" />
        <StepBody key={step} move={move} {...STEP_COPY[step]}>
          {step === 'card' && <CardStep card={card} errors={attempt.errors} />}
          {step === 'amount' && <DepositAmountFields {...editor} />}
          {step === 'rules' && editsRules && <DepositRulesFields {...editor} />}
          {step === 'rules' && !editsRules && (
            <>
              <DepositSummaryRows rows={depositRulesRows(draft)} />
              <Button
                type="button"
                variant="neutral"
                className="self-start"
                disabled={busy}
                onClick={() => setEditsRules(true)}
              >
                <Pencil aria-hidden data-icon="inline-start" />
                {COPY.editRules}
              </Button>
            </>
          )}
        </StepBody>
        <StickyFormActions>
          <Button
            type="button"
            variant="neutral"
            size="lg"
            disabled={busy}
            onClick={() => (previous ? go(previous, 'back') : policy.leave())}
          >
            {previous ? COPY.stepBack : OVERLAY_COPY.cancel}
          </Button>
          <Button type="submit" size="lg" className="flex-1" busy={busy}>
            {next ? COPY.next : COPY.switchOn}
          </Button>
        </StickyFormActions>
      </form>
      {policy.sheet}
    </>
  )
}

/**
 * Shows the card read-only when customers can see it and nobody is editing it, and the form
 * otherwise. A stored but hidden card therefore opens in the form with its details filled in.
 * `showToCustomer` is fixed to true because a deposit card has to be visible. Anyone but the owner
 * is also told who may change the numbers, worded by whether numbers are already stored.
 */
function CardStep({ card, errors }: { card: ReturnType<typeof useCardStep>; errors: BankTransferErrors }) {
  const { isOwner } = useWorkspaceAccess()
  if (card.visibleCard && !card.isEditing) {
    const edit = (
      <Button type="button" variant="ghost" size="sm" onClick={card.edit}>
        <Pencil aria-hidden data-icon="inline-start" />
        {POLICY_COPY.editCard}
      </Button>
    )
    return <DepositCardDetails method={card.visibleCard} action={edit} />
  }
  return (
    <>
      <BankTransferFields
        bare
        idPrefix="deposit-setup"
        value={{ ...card.details, showToCustomer: true }}
        onChange={card.patch}
        errors={errors}
        savedBankName={depositCardField(card.visibleCard, 'bankName')}
        savedCardNumber={depositCardField(card.visibleCard, 'cardNumber')}
        disabled={card.busy}
      />
      {!isOwner && <Alert>{card.hasNumbers ? BANK_TRANSFER_COPY.changedByOwner : COPY.savedOnce}</Alert>}
    </>
  )
}
