import { OTPInput, OTPInputContext } from 'input-otp'
import { Minus } from 'lucide-react'
import { type ComponentProps, use } from 'react'
import { toPersianDigits } from '@/core/digits'
import { cn } from '@/kit/foundation/cn'

const DIGITS = '0-9۰-۹٠-٩'
const NOT_A_DIGIT = new RegExp(`[^${DIGITS}]`, 'g')

/** Takes digits of any keyboard and hands them on as typed: the caller converts them with `toEnglishDigits`. */
export function InputOTP({ className, containerClassName, ...props }: ComponentProps<typeof OTPInput>) {
  return (
    <div dir="ltr" className="contents">
      <OTPInput
        data-slot="input-otp"
        pattern={`^[${DIGITS}]+$`}
        // A code copied from a message often comes with spaces or a word around it.
        pasteTransformer={(pasted) => pasted.replace(NOT_A_DIGIT, '')}
        pushPasswordManagerStrategy="none"
        noScriptCSSFallback={null}
        containerClassName={cn(
          'group/otp flex items-center justify-center gap-1.5 has-disabled:opacity-50',
          containerClassName,
        )}
        className={cn('disabled:cursor-not-allowed', className)}
        {...props}
      />
    </div>
  )
}

/** The boxes are only a drawing of the one real field, which is what assistive technology reads. */
export function InputOTPGroup({ className, ...props }: ComponentProps<'div'>) {
  return (
    <div
      aria-hidden
      data-slot="input-otp-group"
      className={cn('flex min-w-0 items-center gap-1.5', className)}
      {...props}
    />
  )
}

export function InputOTPSlot({ index, className, ...props }: ComponentProps<'div'> & { index: number }) {
  const slot = use(OTPInputContext).slots[index]
  return (
    <div
      data-slot="input-otp-slot"
      data-active={Boolean(slot?.isActive)}
      className={cn(
        'flex h-13 w-11 min-w-0 items-center justify-center rounded-lg border border-line-field bg-surface text-ink text-title-2',
        'transition-[border-color] duration-fast data-[active=true]:field-focus',
        'group-has-aria-invalid/otp:border-danger group-has-aria-invalid/otp:[--field-focus-color:var(--color-danger)]',
        className,
      )}
      {...props}
    >
      {toPersianDigits(slot?.char ?? '')}
      {slot?.hasFakeCaret && <span className="h-6 w-px bg-ink" />}
    </div>
  )
}

export function InputOTPSeparator({ className, ...props }: ComponentProps<'div'>) {
  return (
    <div aria-hidden data-slot="input-otp-separator" className={cn('text-ink-3', className)} {...props}>
      <Minus className="size-3" />
    </div>
  )
}
