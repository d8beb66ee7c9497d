import { useEffect, useEffectEvent } from 'react'
import { toEnglishDigits } from '@/core/digits'
import { OTP_CODE_LENGTH } from '@/shell/base/sign-in-rules'

/** Hears the code of an incoming SMS where the browser offers that. A request hears one SMS, so each send asks anew. */
export function useSmsCode(sentAt: number, onCode: (code: string) => void) {
  const hear = useEffectEvent(onCode)

  useEffect(() => {
    if (!('OTPCredential' in window)) return
    const asking = new AbortController()
    const request = { otp: { transport: ['sms'] }, signal: asking.signal }
    navigator.credentials
      .get(request)
      .then((credential) => {
        const code = toEnglishDigits((credential as { code?: string } | null)?.code ?? '').replace(/\D/g, '')
        if (!asking.signal.aborted && code.length === OTP_CODE_LENGTH) hear(code)
      })
      .catch(() => {})
    return () => asking.abort()
  }, [sentAt])
}
