/*
 * Draws a customer as one list row, with the name above the phone and an optional email.
 */
import { UserRound } from 'lucide-react'
import { toPersianDigits } from '@/core/digits'
import { formatCustomerName } from '@/features/customers/customer'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import type { NewCustomer } from './new-customer'

/**
 * The email is a prop of its own because `NewCustomer` has none.
 */
interface CustomerSummaryProps {
  title?: string
  customer: NewCustomer
  email?: string
}

/**
 * Phone and email are isolated left to right, so surrounding Persian text cannot reorder them.
 */
export function CustomerSummary({ title, customer, email }: CustomerSummaryProps) {
  return (
    <ListGroup title={title} as="h3">
      <ListRow
        leading={<UserRound aria-hidden />}
        title={<bdi>{formatCustomerName(customer.firstName, customer.lastName)}</bdi>}
        description={
          <>
            <bdi dir="ltr">{toPersianDigits(customer.phone)}</bdi>
            {email && <br />}
            {email && <bdi dir="ltr">{email}</bdi>}
          </>
        }
      />
    </ListGroup>
  )
}
