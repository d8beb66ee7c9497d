/*
 * Shows one customer as a list row that links to the profile, with name, phone and, for inactive
 * customers, a status dot.
 */
import { toPersianDigits } from '@/core/digits'
import { Link } from '@/core/router'
import { ListRow } from '@/kit/lists/list-row'
import { Avatar } from '@/kit/marks/avatar'
import { StatusDot } from '@/kit/marks/status-dot'
import { type Customer, customerPath } from '../customer'
import { CUSTOMERS_COPY } from '../customers-copy'

/**
 * `bdi` keeps a Latin name from disturbing the right-to-left text around it, and the phone is set
 * left to right so that a leading plus stays in front.
 */
export function CustomerRow({ customer, selected }: { customer: Customer; selected: boolean }) {
  return (
    <ListRow
      asChild
      size="avatar"
      dividerInset="avatar"
      selected={selected}
      leading={<Avatar name={customer.fullName} decorative />}
      title={<bdi>{customer.fullName}</bdi>}
      description={
        <span dir="ltr" className="nums-tabular">
          {toPersianDigits(customer.phone)}
        </span>
      }
      trailing={!customer.isActive && <StatusDot tone="neutral" label={CUSTOMERS_COPY.inactive} />}
    >
      <Link href={customerPath(customer.id)} />
    </ListRow>
  )
}
