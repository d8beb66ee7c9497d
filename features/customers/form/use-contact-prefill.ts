import { useEffect, useState } from 'react'
import { isNativeApp } from '@/core/app-info'
import { NATIVE_1_0_1, nativeSince } from '@/device/phone-app'
import { toast } from '@/kit/feedback/toast'
import { SHARED_CONTACT_EVENT, takePendingSharedContact } from '../shared-contacts'
import type { CustomerPrefill } from './customer-form'
import { FORM_COPY } from './form-copy'

/** In the phone app a new customer can start from a contact, shared into the app or picked here. */
export function useContactPrefill() {
  /** `round` rises with every contact, so that the form starts afresh also for the same person. */
  const [{ prefill, round }, setTaken] = useState<{ prefill?: CustomerPrefill; round: number }>({ round: 0 })
  const [hasPicker, setHasPicker] = useState(false)

  useEffect(() => {
    if (!isNativeApp()) return
    void nativeSince(NATIVE_1_0_1).then(setHasPicker)

    const takeShared = () => {
      const contact = takePendingSharedContact()
      if (contact) setTaken((taken) => ({ prefill: contact, round: taken.round + 1 }))
    }
    takeShared()
    window.addEventListener(SHARED_CONTACT_EVENT, takeShared)
    return () => window.removeEventListener(SHARED_CONTACT_EVENT, takeShared)
  }, [])

  async function pickContact() {
    const [{ pickPhoneContact }, { parseVCards }] = await Promise.all([
      import('@/device/phone-contacts'),
      import('../vcard'),
    ])
    const card = await pickPhoneContact()
    if (!card) return
    const [contact] = parseVCards(card)
    if (contact) setTaken((taken) => ({ prefill: contact, round: taken.round + 1 }))
    else toast.error(FORM_COPY.contactWithoutPhone)
  }

  return { prefill, round, canPick: hasPicker && !prefill, pickContact }
}
