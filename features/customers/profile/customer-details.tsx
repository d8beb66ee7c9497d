/*
 * Shows a customer's contact details as a card of rows, with her notes in a section of their own
 * below. Phone, email and birth date each get a row only when there is something to show, while
 * the rows passed as `children` follow them in any case. The component holds no state: it renders
 * what the `customer` prop holds.
 */
import type { ReactNode } from 'react'
import { toPersianDigits } from '@/core/digits'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { SectionHeader } from '@/kit/lists/section-header'
import { birthDateLabel, type Customer, parseCustomerBirthDateValue } from '../customer'
import { CUSTOMERS_COPY } from '../customers-copy'
import { PROFILE_COPY } from './profile-copy'

/** How to reach the customer and what to know about her; `children` are further rows of the card. */
export function CustomerDetails({ customer, children }: { customer: Customer; children: ReactNode }) {
  const { phone, email, notes } = customer
  // The stored value is parsed first, and the row depends on the result: a birth date that parses
  // to nothing leaves the row out.
  const birthDate = parseCustomerBirthDateValue(customer.birthDate)

  // Phone and email are set left to right inside the row whatever the page's direction. Notes are
  // trimmed only to decide whether to show them; the text itself keeps its spaces and line breaks.
  return (
    <>
      <ListGroup size="lg" title={PROFILE_COPY.details}>
        {phone && (
          <ListRow
            title={CUSTOMERS_COPY.phone}
            trailing={
              <span dir="ltr" className="nums-tabular">
                {toPersianDigits(phone)}
              </span>
            }
          />
        )}
        {email && (
          <ListRow
            title={CUSTOMERS_COPY.email}
            className="*:last:max-w-3/4"
            trailing={
              <span dir="ltr" className="wrap-anywhere block whitespace-normal">
                {email}
              </span>
            }
          />
        )}
        {birthDate && <ListRow title={CUSTOMERS_COPY.birthDate} trailing={birthDateLabel(birthDate)} />}
        {children}
      </ListGroup>

      {notes?.trim() && (
        <section className="flex flex-col gap-1">
          <SectionHeader size="lg" title={CUSTOMERS_COPY.notes} />
          <p dir="auto" className="wrap-anywhere whitespace-pre-wrap text-body text-ink-2">
            {notes}
          </p>
        </section>
      )}
    </>
  )
}
