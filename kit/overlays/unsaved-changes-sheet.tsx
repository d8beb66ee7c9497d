import { ConfirmSheet, type ConfirmSheetProps } from './confirm-sheet'

const UNSAVED_COPY = {
  title: 'تغییرات ذخیره نشده؛ خارج می‌شوید؟',
  description: 'اگر خارج شوید، چیزهایی که نوشته‌اید پاک می‌شود.',
  confirmLabel: 'خروج بدون ذخیره',
}

interface UnsavedChangesSheetProps extends Pick<ConfirmSheetProps, 'open' | 'onOpenChange' | 'nested'> {
  onDiscard: () => void
}

export function UnsavedChangesSheet({ onDiscard, ...props }: UnsavedChangesSheetProps) {
  const discard = () => {
    props.onOpenChange(false)
    onDiscard()
  }
  return <ConfirmSheet destructive onConfirm={discard} {...UNSAVED_COPY} {...props} />
}
