/*
 * Turns a mode and an appointment's deposit into one confirmation sheet, and a confirmation into
 * one submission object. The mode picks the texts and the reason. That reason, with the deposit's
 * status, its policy snapshot and the start time, gives the outcome, which decides the note shown,
 * whether confirming is possible and whether forgiving is offered. The ticks live in useChoices
 * until the confirm button hands them to onSubmit, and the sheet itself neither changes the
 * appointment nor refunds anything.
 */
import { useId, useState } from 'react'
import { type Deposit, type DepositRefundBody, depositSum, forfeitedSum } from '@/features/payments/deposit'
import { type DepositCancelOutcome, depositCancelOutcome } from '@/features/payments/deposit-cancel-outcome'
import { formatToman } from '@/features/payments/deposit-labels'
import { useManagesDeposits } from '@/features/payments/use-manages-deposits'
import { Button } from '@/kit/actions/button'
import { Alert, type AlertProps } from '@/kit/feedback/alert'
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'
import { NamedSentence } from '@/kit/format/named-sentence'
import { Checkbox } from '@/kit/forms/checkbox'
import { Label } from '@/kit/forms/label'
import { ConfirmSheet } from '@/kit/overlays/confirm-sheet'
import { useHeldWhileClosed } from '@/kit/overlays/use-held-while-closed'
import type { CancelReason } from './appointment-status'
import { CANCEL_DEPOSIT_COPY, CANCEL_SHEET_COPY, type CancelSheetMode } from './cancel-sheet-copy'

export type { CancelSheetMode }

/**
 * forgiveDeposit is left out when the deposit is not forgiven and is an empty object when it is,
 * so its presence is the answer, not its content.
 */
export interface CancelSheetSubmission {
  reason: CancelReason
  sendNotif: boolean
  /** The kept deposit is to be given back: the body of the refund that the caller sends after the status change. */
  forgiveDeposit?: DepositRefundBody
}

export interface CancelAppointmentSheetProps {
  open: boolean
  onOpenChange: (open: boolean) => void
  mode: CancelSheetMode
  customerName: string
  busy?: boolean
  /**
   * With null or undefined no deposit note is drawn, but the outcome is still worked out, from an
   * undefined status.
   */
  deposit?: Pick<Deposit, 'status' | 'amount' | 'receivedAmount' | 'policySnapshot'> | null
  /** A wall-clock `Date`. */
  startTime?: Date | null
  /** Whether the caller has read the deposit. Nothing is submitted until it has. */
  depositState?: 'ready' | 'loading' | 'error'
  /**
   * Without its handler a note keeps its text and loses its button. The same goes for
   * onReviewDeposit.
   */
  onRetryDeposit?: () => void
  onReviewDeposit?: () => void
  /** Awaited. The sheet never closes itself: the caller does, once its action has succeeded. */
  onSubmit: (submission: CancelSheetSubmission) => unknown
}

/**
 * The reason goes into the submission and into the deposit outcome alike, so changing one here can
 * also change what happens to the money. A new mode does not compile until it has a reason.
 */
const MODE_REASONS = {
  cancel: 'by_business',
  reject: 'rejected',
  no_show: 'no_show',
} satisfies Record<CancelSheetMode, CancelReason>

/** The two boxes, which start afresh at every opening and with every mode. */
function useChoices(open: boolean, mode: CancelSheetMode) {
  // open and mode are stored beside the ticks so that the next render can tell whether either has
  // changed. The message starts ticked except for a no-show.
  const fresh = { open, mode, sendNotif: mode !== 'no_show', forgive: false }
  const [choices, setChoices] = useState(fresh)
  // Setting state while rendering makes React render again before it draws the children, so old
  // ticks are never shown in a new opening or mode. Closing keeps the ticks, so the boxes do not
  // flip while the sheet goes away; the next opening brings the fresh ones. Both branches store
  // the current open and mode, otherwise the condition would stay true and the rendering would
  // loop.
  if (choices.open !== open || choices.mode !== mode) setChoices(open ? fresh : { ...choices, open, mode })
  const choose = (choice: { sendNotif: boolean } | { forgive: boolean }) => setChoices({ ...choices, ...choice })
  return [choices, choose] as const
}

/** The question before a cancellation, a rejection or a no-show: what becomes of the deposit, and who is told. */
export function CancelAppointmentSheet({ open, onOpenChange, onSubmit, ...props }: CancelAppointmentSheetProps) {
  const held = useHeldWhileClosed(open, props)
  const { mode, customerName, deposit, startTime, depositState = 'ready', onRetryDeposit, onReviewDeposit } = held
  // busy comes from the current props, not from the held ones, so a change of it counts at once
  // whether the sheet is open or not.
  const { busy = false } = props
  const [{ sendNotif, forgive }, choose] = useChoices(open, mode)
  const managesDeposits = useManagesDeposits()

  const copy = CANCEL_SHEET_COPY[mode]
  const reason = MODE_REASONS[mode]
  const outcome = depositCancelOutcome({
    status: deposit?.status,
    reason,
    startTime,
    snapshot: deposit?.policySnapshot,
  })
  // With money above the deposit there is a sum to transfer and to record first. The deposit is forgiven after that.
  const hasSurplus = deposit && depositSum(deposit) > forfeitedSum(deposit)
  // This is checked for the box and once more on confirming, so a tick whose box has since gone
  // adds no refund. For example, a deposit of 420,000 with 1,400,000 received has a surplus, and
  // an owner is not offered the box either.
  const mayForgive = outcome === 'forfeit' && managesDeposits && !hasSurplus

  // A deposit that is loading, could not be read or waits for a review holds back the
  // confirmation. In onConfirm, spreading false adds no key, so without forgiving the object has
  // just reason and sendNotif.
  return (
    <ConfirmSheet
      open={open}
      onOpenChange={onOpenChange}
      title={<NamedSentence sentence={copy.title} name={customerName} />}
      description={copy.description}
      confirmLabel={copy.submit}
      destructive
      pending={busy}
      preparing={depositState === 'loading'}
      confirmDisabled={depositState === 'error' || outcome === 'blocked'}
      onConfirm={() => onSubmit({ reason, sendNotif, ...(mayForgive && forgive && { forgiveDeposit: {} }) })}
    >
      <div className="flex flex-col gap-3">
        {depositState === 'error' && (
          <Note
            variant="destructive"
            text={CANCEL_DEPOSIT_COPY.unread}
            action={FEEDBACK_COPY.retry}
            onAction={onRetryDeposit}
          />
        )}
        {deposit && <DepositOutcome outcome={outcome} deposit={deposit} onReview={onReviewDeposit} />}
        {mayForgive && (
          <ChoiceBox
            title={CANCEL_DEPOSIT_COPY.forgiveTitle}
            hint={CANCEL_DEPOSIT_COPY.forgiveHint}
            checked={forgive}
            disabled={busy}
            onCheckedChange={(forgive) => choose({ forgive })}
          />
        )}
        <ChoiceBox
          title={copy.smsTitle}
          hint={copy.smsHint}
          checked={sendNotif}
          disabled={busy}
          onCheckedChange={(sendNotif) => choose({ sendNotif })}
        />
      </div>
    </ConfirmSheet>
  )
}

interface DepositOutcomeProps {
  outcome: DepositCancelOutcome
  deposit: Pick<Deposit, 'amount' | 'receivedAmount'>
  onReview?: () => void
}

function DepositOutcome({ outcome, deposit, onReview }: DepositOutcomeProps) {
  // For an amount of 420,000 and a receivedAmount of 1,400,000 this is 1,400,000 and kept is
  // 420,000. With nothing above the deposit the two are equal.
  const amount = depositSum(deposit)
  const kept = forfeitedSum(deposit)
  switch (outcome) {
    case 'release':
      return <Note text={CANCEL_DEPOSIT_COPY.release} />
    // The sheet also disables its confirm button for this outcome, so the review button is the way
    // forward.
    case 'blocked':
      return (
        <Note
          variant="warning"
          text={CANCEL_DEPOSIT_COPY.blocked}
          action={CANCEL_DEPOSIT_COPY.review}
          onAction={onReview}
        />
      )
    // Here the whole sum goes back, any surplus included, so the text names amount and not kept.
    case 'refund':
      return <Note variant="warning" text={CANCEL_DEPOSIT_COPY.refund(formatToman(amount))} />
    // The second note needs the same amount > kept that the sheet calls a surplus, so it and the
    // forgive box never appear together. At 1,400,000 against 420,000 it names 980,000.
    case 'forfeit':
      return (
        <>
          <Note text={CANCEL_DEPOSIT_COPY.forfeit(formatToman(kept))} />
          {amount > kept && <Note variant="warning" text={CANCEL_DEPOSIT_COPY.surplus(formatToman(amount - kept))} />}
        </>
      )
    case 'none':
      return null
  }
}

interface NoteProps extends Pick<AlertProps, 'variant'> {
  text: string
  action?: string
  onAction?: () => void
}

/**
 * The handler decides whether there is a button: an action text without onAction is not drawn. The
 * handler is called without the click event.
 */
function Note({ variant, text, action, onAction }: NoteProps) {
  return (
    <Alert variant={variant} className="justify-items-start gap-y-2">
      <p>{text}</p>
      {onAction && (
        <Button type="button" variant="neutral" size="sm" className="bg-surface" onClick={() => onAction()}>
          {action}
        </Button>
      )}
    </Alert>
  )
}

interface ChoiceBoxProps {
  title: string
  hint: string
  checked: boolean
  disabled: boolean
  onCheckedChange: (checked: boolean) => void
}

/**
 * The label's after layer is stretched over the whole card, which is relative for that purpose, so
 * a tap anywhere on it toggles the box. The checkbox is lifted above that layer by its z-index.
 * The hint is tied in as a description and stays out of the box's accessible name, by which the
 * tests find it. useId keeps the ids of the two boxes apart.
 */
function ChoiceBox({ title, hint, ...control }: ChoiceBoxProps) {
  const id = useId()
  return (
    <div className="relative flex items-start gap-3 rounded-xl bg-surface px-4 py-3 shadow-card">
      <Checkbox id={id} aria-describedby={`${id}hint`} className="z-1 mt-0.75" {...control} />
      <div className="min-w-0">
        <Label htmlFor={id} className="cursor-pointer text-body after:absolute after:inset-0">
          {title}
        </Label>
        <p id={`${id}hint`} className="text-body-sm text-ink-2">
          {hint}
        </p>
      </div>
    </div>
  )
}
