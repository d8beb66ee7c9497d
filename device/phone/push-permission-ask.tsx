/*
 * Offers to turn notifications on, six seconds after the app has started. The phone's permission
 * must still be undecided, no gate may be up, and the stored record must allow another ask.
 * Accepting leads to the system's own request, and only a granted permission registers the phone
 * with the server.
 */
import { useEffect, useState } from 'react'
import { track } from '@/core/telemetry/tracker'
import { getNativePushStatus, requestNativePushPermission } from '../phone-push'
import { isGateShown } from './gate-screen'
import { OfferDialog } from './offer-dialog'
import { countAppStart, takePushAsk } from './push-ask-record'
import { registerPhone } from './push-events'

const ASK_COPY = {
  title: 'نوبت تازه را همان لحظه خبر بدهیم؟',
  description: 'نوبت آنلاین، لغو و جابه‌جایی را با اعلان روی گوشی می‌گوییم. نوع اعلان‌ها را بعداً هم می‌توانید عوض کنید.',
  accept: 'روشن کردن اعلان‌ها',
}

const ASK_AFTER_MS = 6000

export function PushPermissionAsk() {
  const [isOpen, setOpen] = useState(false)

  useEffect(() => {
    // Counted before the wait, so that a start which ends within the six seconds still counts
    // towards the two that takePushAsk requires.
    countAppStart()
    const timer = setTimeout(async () => {
      // An unreadable status means no ask. takePushAsk comes last in the condition below because
      // it notes the ask as made when it gives a number.
      const status = await getNativePushStatus().catch(() => null)
      // One of the two asks is not spent on somebody who is locked out or has to update.
      const ask = status?.permission === 'default' && !isGateShown() && takePushAsk()
      if (!ask) return
      track('push_ask_shown', { ask })
      setOpen(true)
    }, ASK_AFTER_MS)
    return () => clearTimeout(timer)
  }, [])

  async function accept() {
    setOpen(false)
    const permission = await requestNativePushPermission().catch(() => null)
    if (!permission) return
    track('push_ask_answer', { permission })
    if (permission === 'granted') await registerPhone()
  }

  return (
    <OfferDialog
      open={isOpen}
      title={ASK_COPY.title}
      description={ASK_COPY.description}
      acceptLabel={ASK_COPY.accept}
      onAccept={accept}
      onLater={() => setOpen(false)}
    />
  )
}
