/*
 * Collects the mobile number, validates it and asks the parent to send a code. The number belongs
 * to the parent; only the error and the sending flag live here. An edit clears the error and
 * passes the text up, while a submit validates, locks the field and waits for onSend. On success
 * the parent moves on to the next step; a failure becomes the message at the field.
 */
import { type ReactNode, type SubmitEvent, useState } from 'react'
import { SITE_ORIGIN } from '@/core/build-flags'
import { getErrorMessage } from '@/core/errors/error-message'
import { lazyPart } from '@/core/lazy-part'
import { detectInAppBrowser } from '@/device/detect-in-app-browser'
import { LabelledField } from '@/kit/forms/labelled-field'
import { MobileInput } from '@/kit/forms/mobile-input'
import { phoneSchema } from '@/shell/base/sign-in-rules'
import { SIGN_IN_COPY } from './sign-in-copy'
import { StepTitle, SubmitButton } from './step-parts'
import { useFocusWhenEnabled } from './use-focus-when-enabled'

// Few come through a social app, and only they fetch the way out of it.
const InAppBrowserNotice = lazyPart(() =>
  import('@/device/in-app-browser-notice').then((notice) => notice.InAppBrowserNotice),
)

interface PhoneStepProps {
  /**
   * Held by the sign-in page, so it is still filled in when the user comes back from the code step
   * to change it.
   */
  phone: string
  onPhoneChange: (phone: string) => void
  /**
   * Must reject when sending fails: the rejection is what brings the error message to the field.
   */
  onSend: () => Promise<void>
}

export function PhoneStep({ phone, onPhoneChange, onSend }: PhoneStepProps) {
  const [error, setError] = useState('')
  const [sending, setSending] = useState(false)
  const field = useFocusWhenEnabled(sending)

  function change(typed: string) {
    // The old message no longer fits the new text. Clearing it also lets the in-app browser notice
    // return, which is hidden during an error.
    setError('')
    onPhoneChange(typed)
  }

  async function submit(event: SubmitEvent) {
    event.preventDefault()
    // A second submit while a request is running would ask for another code.
    if (sending) return
    // Holds the message for an invalid number and is empty for a valid one. The submit button is
    // disabled by the same check; repeating it here keeps the rule in the handler itself.
    const broken = phoneSchema(phone)
    setError(broken ?? '')
    if (broken) return
    setSending(true)
    // The catch turns a failure into text, so the next line runs after it too and unlocks the form
    // for another try.
    await onSend().catch((failure) => setError(getErrorMessage(failure, SIGN_IN_COPY.sendFailed)))
    setSending(false)
  }

  return (
    <div className="flex flex-col gap-6">
      <StepTitle title={SIGN_IN_COPY.phoneTitle} description={SIGN_IN_COPY.phoneHint} />
      {!error && detectInAppBrowser(navigator.userAgent) && <InAppBrowserNotice />}
      <form noValidate onSubmit={submit} className="flex flex-col gap-4">
        <LabelledField label={SIGN_IN_COPY.phoneLabel} error={error}>
          {(link) => (
            <MobileInput
              ref={field}
              {...link}
              name="phone"
              value={phone}
              onChange={change}
              placeholder={SIGN_IN_COPY.phonePlaceholder}
              autoComplete="tel-national"
              enterKeyHint="send"
              disabled={sending}
              className="h-13 px-4 font-medium text-lg"
            />
          )}
        </LabelledField>
        <SubmitButton busy={sending} disabled={Boolean(phoneSchema(phone))}>
          {sending ? SIGN_IN_COPY.sending : SIGN_IN_COPY.send}
        </SubmitButton>
        <Consent />
      </form>
    </div>
  )
}

/**
 * Opens a legal page of the public site in a new tab, which leaves the typed number and the
 * sign-in step in place.
 */
function LegalLink({ page, children }: { page: string; children: ReactNode }) {
  return (
    <a
      href={`${SITE_ORIGIN}/legal/${page}`}
      target="_blank"
      rel="noopener noreferrer"
      className="whitespace-nowrap rounded-sm text-ink underline decoration-line-strong underline-offset-4"
    >
      {children}
    </a>
  )
}

function Consent() {
  // The sentence comes in five pieces so that two of them can be links. Their order is fixed by
  // the markup below, so a rewording has to fit it.
  const { opening, terms, and, privacy, closing } = SIGN_IN_COPY.consent
  return (
    <p className="text-balance text-center text-ink-2 text-xs leading-6">
      {opening} <LegalLink page="terms">{terms}</LegalLink> {and} <LegalLink page="privacy">{privacy}</LegalLink>{' '}
      {closing}
    </p>
  )
}
