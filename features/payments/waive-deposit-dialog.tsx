/*
 * Asks whether an appointment should be confirmed without its deposit. It only builds the
 * sentences from the customer's name and the amount; the open state, the busy state and the
 * confirming itself belong to the caller.
 */
import { NamedSentence } from '@/kit/format/named-sentence'
import { type AmountValue, readAmount } from '@/kit/format/numbers'
import { ConfirmSheet } from '@/kit/overlays/confirm-sheet'
import { formatToman } from './deposit-labels'

const WAIVE_COPY = {
  title: (name: string) => `نوبت ${name} بدون بیعانه تأیید شود؟`,
  // An amount that reads as empty or zero leaves just the bare word for the deposit, so the
  // description still makes sense without a figure.
  deposit: (amount: AmountValue) => (readAmount(amount) ? `بیعانهٔ ${formatToman(amount)}` : 'بیعانه'),
  description: (name: string, deposit: string) =>
    `${name} هنوز ${deposit} را نفرستاده. اگر پول را از راه دیگری گرفته‌اید یا لازم نیست، نوبت را بدون بیعانه تأیید کنید. درخواست بیعانه برداشته می‌شود و مشتری پیامک تأیید نوبت را می‌گیرد.`,
  confirm: 'تأیید بدون بیعانه',
}

interface WaiveDepositDialogProps {
  open: boolean
  onOpenChange: (open: boolean) => void
  customerName: string
  amount?: AmountValue
  busy?: boolean
  /** Awaited. The caller confirms the appointment with `waiveDeposit`, and closes the dialog when that succeeds. */
  onConfirm: () => unknown
}

/**
 * What is left in the rest object, the open state and both callbacks, goes to the sheet unchanged.
 */
export function WaiveDepositDialog({ customerName, amount, busy, ...sheet }: WaiveDepositDialogProps) {
  return (
    <ConfirmSheet
      title={<NamedSentence sentence={WAIVE_COPY.title} name={customerName} />}
      description={WAIVE_COPY.description(customerName, WAIVE_COPY.deposit(amount))}
      confirmLabel={WAIVE_COPY.confirm}
      pending={busy}
      {...sheet}
    />
  )
}
