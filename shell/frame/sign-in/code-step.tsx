/*
 * Draws the one-time code step; its state and requests live in useCodeStep, and the markup only
 * wires them up. Typing goes to enter, submitting the form to check, and the countdown's button to
 * resend. While busy, the field and the buttons for changing the number or resending are disabled,
 * so no second action starts during a request.
 */
import { useId } from 'react'
import { toPersianDigits } from '@/core/digits'
import { Button } from '@/kit/actions/button'
import { FieldError } from '@/kit/forms/field'
import { InputOTP, InputOTPGroup, InputOTPSeparator, InputOTPSlot } from '@/kit/forms/input-otp'
import { OTP_CODE_LENGTH } from '@/shell/base/sign-in-rules'
import { CodeCountdown } from './code-countdown'
import { SIGN_IN_COPY } from './sign-in-copy'
import { StepTitle, SubmitButton } from './step-parts'
import { type CodeStepProps, useCodeStep } from './use-code-step'
import { useFocusWhenEnabled } from './use-focus-when-enabled'

/**
 * Groups eleven digits as 4-3-4: 01234567890 reads 0123 456 7890. Any other shape stays ungrouped.
 * Grouping has to come before the digit conversion, because \d matches Latin digits only.
 */
const groupedPhone = (phone: string) => toPersianDigits(phone.replace(/^(\d{4})(\d{3})(\d{4})$/, '$1 $2 $3'))

/**
 * Three neighbouring slots of the code field. Called with 0 and 3 it covers slots 0 to 5, so a
 * change of OTP_CODE_LENGTH also needs a change of these groups.
 */
function ThreeBoxes({ from }: { from: number }) {
  return (
    <InputOTPGroup className="flex-1 gap-2">
      {[from, from + 1, from + 2].map((index) => (
        <InputOTPSlot key={index} index={index} className="h-14 flex-1" />
      ))}
    </InputOTPGroup>
  )
}

export function CodeStep(props: CodeStepProps) {
  const { sent, code, error, isDoubtful, busy, enter, check, resend, changeNumber } = useCodeStep(props)
  // A disabled field cannot keep the focus, so the hook is told when the field is disabled.
  const field = useFocusWhenEnabled(busy)
  // Ties the message to the field for screen readers; the field refers to it only while there is
  // an error.
  const errorId = useId()
  // Used twice: an incomplete code disables the submit button and also tells the countdown that
  // the user may still be waiting for the SMS.
  const isWhole = code.length === OTP_CODE_LENGTH

  // The countdown is keyed by the time of sending, so a newly sent code mounts a fresh one instead
  // of updating the old.
  return (
    <div className="flex animate-fade-in flex-col gap-1">
      <StepTitle
        title={SIGN_IN_COPY.codeTitle}
        description={sent.reused ? SIGN_IN_COPY.reusedCodeHint : SIGN_IN_COPY.codeHint}
      />
      <form
        noValidate
        className="flex flex-col gap-4"
        onSubmit={(event) => {
          // Without this the browser would submit the form itself and load a new document, losing
          // the step and the typed code.
          event.preventDefault()
          check()
        }}
      >
        <div className="flex flex-col gap-2">
          <div className="flex items-center justify-center gap-1 ps-3">
            <bdi dir="ltr" className="text-headline">
              {groupedPhone(props.phone)}
            </bdi>
            <Button
              type="button"
              variant="text"
              className="px-3 text-identity-ink text-sm"
              disabled={busy}
              onClick={changeNumber}
            >
              {SIGN_IN_COPY.changeNumber}
            </Button>
          </div>
          <InputOTP
            ref={field}
            name="code"
            value={code}
            onChange={(typed) => enter(typed)}
            maxLength={OTP_CODE_LENGTH}
            autoComplete="one-time-code"
            inputMode="numeric"
            disabled={busy}
            aria-label={SIGN_IN_COPY.codeLabel}
            aria-invalid={error ? true : undefined}
            aria-describedby={error ? errorId : undefined}
          >
            <ThreeBoxes from={0} />
            <InputOTPSeparator />
            <ThreeBoxes from={3} />
          </InputOTP>
          <FieldError id={errorId} className="text-center">
            {error}
          </FieldError>
        </div>
        <SubmitButton busy={busy} disabled={!isWhole}>
          {busy ? SIGN_IN_COPY.signingIn : SIGN_IN_COPY.signIn}
        </SubmitButton>
        <CodeCountdown
          key={sent.sentAt}
          sent={sent}
          stillWaiting={!isWhole}
          isDoubtful={isDoubtful}
          busy={busy}
          onResend={resend}
        />
      </form>
    </div>
  )
}
