/*
 * Signs a support agent in with the code held in the address's fragment. One effect reads the
 * code, wipes it from the address and hands it to `supportLogin`. Success moves on to `/home`,
 * while a short code or a failed login fills `error`, which swaps the spinner for an alert and a
 * button that closes the tab.
 */
import { CircleAlert } from 'lucide-react'
import { useEffect, useRef, useState } from 'react'
import { getErrorMessage } from '@/core/errors/error-message'
import { useRouter } from '@/core/router'
import { useAuth } from '@/core/session/use-auth'
import { Button } from '@/kit/actions/button'
import { Logo } from '@/kit/brand/logo'
import { Alert, AlertDescription } from '@/kit/feedback/alert'
import { Spinner } from '@/kit/feedback/spinner'

const SUPPORT_LOGIN_COPY = {
  working: 'در حال ورود پشتیبانی به پنل مجموعه…',
  deadLink: 'این لینک ورود دیگر کار نمی‌کند؛ از پنل ادمین لینک تازه بسازید.',
  closeTab: 'بستن این زبانه',
}

const SHORTEST_CODE = 20

/** Lets the platform's support staff into an owner's panel by the one-time link made for them. */
export function SupportLoginPage() {
  const router = useRouter()
  const { supportLogin } = useAuth()
  const [error, setError] = useState('')
  // The effect runs again when `router` or `supportLogin` changes identity. By then the fragment
  // is gone, so a second run would read an empty code and report a dead link over a login still
  // under way.
  const started = useRef(false)

  useEffect(() => {
    if (started.current) return
    started.current = true
    // Must be read before the `replace` below drops the fragment: `#code=abc` gives `abc`, and no
    // fragment gives an empty string.
    const code = new URLSearchParams(window.location.hash.slice(1)).get('code') ?? ''
    // The code opens somebody's business: it stays neither in the address bar nor in the history.
    router.replace(window.location.pathname)
    // A missing or cut-off code ends here without a request.
    if (code.length < SHORTEST_CODE) return setError(SUPPORT_LOGIN_COPY.deadLink)
    supportLogin(code).then(
      () => router.replace('/home'),
      (failure) => setError(getErrorMessage(failure, SUPPORT_LOGIN_COPY.deadLink)),
    )
  }, [router, supportLogin])

  return (
    <main className="mx-auto flex w-full max-w-108 flex-col gap-6 px-6 pt-[max(1.5rem,50dvh-12rem)] pb-6">
      <Logo type="full" className="h-38.5 w-full" />
      {error ? (
        <>
          <Alert variant="destructive">
            <CircleAlert aria-hidden />
            <AlertDescription>{error}</AlertDescription>
          </Alert>
          <Button type="button" variant="outline" onClick={() => window.close()}>
            {SUPPORT_LOGIN_COPY.closeTab}
          </Button>
        </>
      ) : (
        <p role="status" className="flex items-center justify-center gap-2 text-body-sm text-ink-2">
          <Spinner size="sm" aria-hidden />
          {SUPPORT_LOGIN_COPY.working}
        </p>
      )}
    </main>
  )
}
