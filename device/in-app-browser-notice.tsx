/*
 * Draws a warning with one button when the user agent belongs to an in-app browser, and null
 * otherwise. The button first tries the link out through `leaveInAppBrowser`; when that fails, or
 * when no such link can be built, the same button copies the page address and the manual
 * instruction joins the text.
 */
import { TriangleAlert } from 'lucide-react'
import { useState } from 'react'
import { Button } from '@/kit/actions/button'
import { Alert } from '@/kit/feedback/alert'
import { detectInAppBrowser } from './detect-in-app-browser'
import { externalBrowserLink, IN_APP_COPY, inAppBlockedLine, leaveInAppBrowser } from './in-app-browser'
import { COPY_LINK_LABELS, useCopyPageLink } from './use-copy-page-link'

/** Helps somebody who came by a link in a social app out into their own browser. Elsewhere it draws nothing. */
export function InAppBrowserNotice({ className }: { className?: string }) {
  const [attempt, setAttempt] = useState<'none' | 'leaving' | 'failed'>('none')
  const link = useCopyPageLink()
  const inApp = detectInAppBrowser(navigator.userAgent)
  if (!inApp) return null

  // Facebook on iOS has no scheme, so its link is null and the copy button shows from the first
  // render, without a failed attempt.
  const isManual = attempt === 'failed' || !externalBrowserLink(inApp, window.location.href)
  const leave = async () => {
    setAttempt('leaving')
    // True means the page was hidden, so the button returns to its first state for a user who
    // comes back.
    setAttempt((await leaveInAppBrowser(inApp)) ? 'none' : 'failed')
  }

  return (
    <Alert variant="warning" role="status" className={className}>
      <TriangleAlert aria-hidden />
      <p>
        {inAppBlockedLine(inApp)}
        {isManual && ` ${IN_APP_COPY.manual}`}
      </p>
      <Button
        type="button"
        size="sm"
        variant="outline"
        className="mt-2 justify-self-start"
        disabled={attempt === 'leaving'}
        onClick={isManual ? link.copy : leave}
      >
        {isManual ? COPY_LINK_LABELS[link.state] : IN_APP_COPY.open}
      </Button>
    </Alert>
  )
}
