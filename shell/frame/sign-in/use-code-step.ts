import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { toEnglishDigits } from '@/core/digits'
import { getErrorMessage } from '@/core/errors/error-message'
import { isUnanswered } from '@/core/lost-answers'
import { secondsSince } from '@/core/seconds-since'
import type { OtpLoginResult } from '@/core/session/auth-api'
import { useAuthStore } from '@/core/session/auth-store'
import { useAuth } from '@/core/session/use-auth'
import { flush, track } from '@/core/telemetry/tracker'
import { welcomeDecision } from '@/features/onboarding/welcome-decision'
import { markOtpVerified, trackOnboardingEvent } from '@/features/support/onboarding-hint'
import { OTP_CODE_LENGTH, otpCodeSchema } from '@/shell/base/sign-in-rules'
import { type SentCode, sentCodeOf } from './sent-code'
import { SIGN_IN_COPY } from './sign-in-copy'
import { useSmsCode } from './use-sms-code'
import type { Welcome } from './welcome-step'

export interface CodeStepProps {
  phone: string
  firstSent: SentCode
  verifying: boolean
  onVerifyingChange: (verifying: boolean) => void
  onChangeNumber: () => void
  /** With what the welcome step starts, or null when there is nothing to ask. */
  onSignedIn: (welcome: Welcome | null) => void
}

function welcomeAfter({ isNewAccount, account }: OtpLoginResult): Welcome | null {
  const profile = useAuthStore.getState().account
  const { show, canSkip } = welcomeDecision({ isNewAccount, loginAccount: account, profile })
  if (!show) return null
  return {
    initialFirstName: account?.firstName ?? profile?.firstName ?? '',
    initialLastName: account?.lastName ?? profile?.lastName ?? '',
    canSkip,
  }
}

export function useCodeStep({ phone, firstSent, verifying, ...page }: CodeStepProps) {
  const { isLoading, sendOtp, login } = useAuth()
  const [sent, setSent] = useState(firstSent)
  const [{ code, fromSms }, setEntry] = useState({ code: '', fromSms: false })
  const [error, setError] = useState('')
  /** A check got no answer, so the code may be used up. */
  const [isDoubtful, setDoubtful] = useState(false)
  const lastSubmitted = useRef<string>(null)
  /** Null again once the code was accepted. */
  const shownAt = useRef<number>(null)
  const busy = isLoading || verifying

  function enter(typed: string, fromSms = false) {
    lastSubmitted.current = null
    setError('')
    setEntry({ code: toEnglishDigits(typed), fromSms })
  }

  async function check() {
    if (busy) return
    const broken = otpCodeSchema(code)
    setError(broken ?? '')
    if (broken) return
    lastSubmitted.current = code
    page.onVerifyingChange(true)
    try {
      const answer = await login(phone, code)
      markOtpVerified()
      track('otp_verified', { ms: shownAt.current && Date.now() - shownAt.current, fromSms })
      shownAt.current = null
      if (answer.isNewAccount) trackOnboardingEvent('signup_completed')
      page.onSignedIn(welcomeAfter(answer))
    } catch (failure) {
      page.onVerifyingChange(false)
      setError(getErrorMessage(failure, SIGN_IN_COPY.signInFailed))
      // The code stays for another try when only the line has failed. An SMS may have brought another one meanwhile.
      if (isUnanswered(failure)) setDoubtful(true)
      else setEntry((entry) => (entry.code === code ? { code: '', fromSms: false } : entry))
    }
  }

  async function resend() {
    if (busy) return
    setError('')
    track('otp_resend', { afterSeconds: secondsSince(sent.sentAt) })
    try {
      setSent(sentCodeOf(await sendOtp(phone)))
      setDoubtful(false)
    } catch (failure) {
      setError(getErrorMessage(failure, SIGN_IN_COPY.resendFailed))
    }
  }

  function changeNumber() {
    track('otp_change_number', { seconds: secondsSince(shownAt.current) })
    page.onChangeNumber()
  }

  useSmsCode(sent.sentAt, (received) => enter(received, true))

  // A whole code goes off by itself, once; one that came during a request waits here for its end.
  useEffect(() => {
    if (code.length === OTP_CODE_LENGTH && code !== lastSubmitted.current) check()
  })

  const reportLeaving = useEffectEvent(() => {
    if (shownAt.current === null) return
    track('otp_screen_left', { seconds: secondsSince(shownAt.current), digitsTyped: code.length })
    // The tracker has heard of the page's end before this listener, and will not send again.
    flush(true)
  })

  useEffect(() => {
    if (shownAt.current === null) track('otp_screen_shown', { reused: firstSent.reused })
    shownAt.current = Date.now()
    const onPageHide = () => reportLeaving()
    window.addEventListener('pagehide', onPageHide, { once: true })
    return () => window.removeEventListener('pagehide', onPageHide)
  }, [firstSent])

  return { sent, code, error, isDoubtful, busy, enter, check, resend, changeNumber }
}
