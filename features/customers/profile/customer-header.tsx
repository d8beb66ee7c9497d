/*
 * Builds the top of a profile: avatar, name, an inactive mark and the actions to call, text or
 * edit. The same ref goes to the large header and to the title in the bar, which ties the two
 * together. The actions are built first and handed to the header as one element.
 */
import { MessageCircle, Pencil, Phone } from 'lucide-react'
import { useRef } from 'react'
import { isNativeApp } from '@/core/app-info'
import { Link } from '@/core/router'
import { DetailAction } from '@/kit/chrome/detail-action'
import { ProfileHeader } from '@/kit/chrome/profile-header'
import { Avatar } from '@/kit/marks/avatar'
import { StatusPill } from '@/kit/marks/status-pill'
import { ProfileBarTitle } from '@/shell/base/page-header'
import { type Customer, editCustomerPath } from '../customer'
import { CUSTOMERS_COPY } from '../customers-copy'
import { PROFILE_COPY } from './profile-copy'

export function CustomerHeader({ customer }: { customer: Customer }) {
  const header = useRef<HTMLDivElement>(null)
  const { fullName } = customer
  // A phone of nothing but spaces becomes an empty string here, so neither action that needs a
  // number is shown. The trimmed value also goes into the `tel:` and `sms:` links.
  const phone = customer.phone?.trim()

  // Editing is offered in any case, calling needs a number, and texting needs a number and the
  // native app. A customer without a phone is therefore left with one action.
  const actions = (
    <>
      {phone && (
        <DetailAction asChild section="customers" icon={<Phone />} label={PROFILE_COPY.call}>
          <Link href={`tel:${phone}`} aria-label={PROFILE_COPY.callTo(fullName)} />
        </DetailAction>
      )}
      {phone && isNativeApp() && (
        <DetailAction asChild section="page" icon={<MessageCircle />} label={PROFILE_COPY.sms}>
          <Link href={`sms:${phone}`} aria-label={PROFILE_COPY.smsTo(fullName)} />
        </DetailAction>
      )}
      <DetailAction asChild icon={<Pencil />} label={PROFILE_COPY.edit}>
        <Link href={editCustomerPath(customer.id)} aria-label={PROFILE_COPY.editCustomer} />
      </DetailAction>
    </>
  )

  return (
    <>
      <ProfileBarTitle headerRef={header} title={fullName} />
      <ProfileHeader
        ref={header}
        media={<Avatar size="lg" name={fullName} decorative />}
        name={fullName}
        meta={!customer.isActive && <StatusPill tone="neutral" label={CUSTOMERS_COPY.inactive} />}
        actions={actions}
      />
    </>
  )
}
