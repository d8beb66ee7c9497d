/*
 * Asks before unsaved input is thrown away, using a destructive confirm sheet with ready wording
 * that the caller can replace piece by piece.
 */
import { ConfirmSheet, type ConfirmSheetProps } from './confirm-sheet'

const UNSAVED_COPY = {
  title: 'تغییرات ذخیره نشده؛ خارج می‌شوید؟',
  description: 'اگر خارج شوید، چیزهایی که نوشته‌اید پاک می‌شود.',
  confirmLabel: 'خروج بدون ذخیره',
}

export type UnsavedCopy = typeof UNSAVED_COPY

interface UnsavedChangesSheetProps
  extends Pick<ConfirmSheetProps, 'open' | 'onOpenChange' | 'nested'>,
    Partial<UnsavedCopy> {
  onDiscard: () => void
}

export function UnsavedChangesSheet({ onDiscard, ...props }: UnsavedChangesSheetProps) {
  const discard = () => {
    // The owner is told to close first, so `onDiscard` may leave the page afterwards.
    props.onOpenChange(false)
    onDiscard()
  }
  return <ConfirmSheet destructive onConfirm={discard} {...UNSAVED_COPY} {...props} />
}
