/*
 * Lets the user find a customer by typing and pick one from the results, then shows that customer
 * with a button to change it. The chosen customer belongs to the parent and comes back through
 * props; only the search text is kept here. Picking and changing both go through choose, after
 * which an effect moves the focus, since the control that was pressed is gone.
 */
import { useEffect, useRef, useState } from 'react'
import { toPersianDigits } from '@/core/digits'
import { type Customer, formatCustomerName } from '@/features/customers/customer'
import { useCustomerSearch } from '@/features/customers/use-customer-search'
import { Button } from '@/kit/actions/button'
import { Spinner } from '@/kit/feedback/spinner'
import { LabelledField } from '@/kit/forms/labelled-field'
import { SearchInput } from '@/kit/forms/search-input'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { NEW_INVOICE_COPY } from './new-invoice-copy'

interface CustomerPickerProps {
  customer: Customer | null
  /**
   * Called with null when the chosen customer is given up, which brings the search back.
   */
  onChange: (customer: Customer | null) => void
  error?: string
  disabled: boolean
}

/**
 * Shared by the chosen customer and the results so that both look the same. The phone is set from
 * left to right, as its digits would otherwise follow the direction of the page; the name takes
 * its direction from its own letters.
 */
const linesOf = ({ firstName, lastName, phone }: Customer) => ({
  title: <span dir="auto">{formatCustomerName(firstName, lastName)}</span>,
  description: <span dir="ltr">{toPersianDigits(phone)}</span>,
})

export function CustomerPicker({ customer, onChange, error, disabled }: CustomerPickerProps) {
  const [text, setText] = useState('')
  const { results, isSearching, isFruitless } = useCustomerSearch(text)
  const root = useRef<HTMLDivElement>(null)

  // Either choice removes the button that made it; the focus goes to the control that takes its place.
  const previous = useRef(customer)
  // Runs after the new control is in the document, which is why the focus is not set in choose. On
  // mounting, the ref equals the prop and nothing is focused, so the picker does not pull the
  // focus when the page opens. The comparison is by identity: a new object for the same customer
  // counts as a change. The first input or button inside the root is the search field, or the
  // change button once a customer is shown.
  useEffect(() => {
    if (previous.current !== customer) root.current?.querySelector<HTMLElement>('input, button')?.focus()
    previous.current = customer
  }, [customer])

  // Clears the text as well, so that giving up a customer later opens an empty search and not the
  // results that led to the last choice.
  function choose(next: Customer | null) {
    setText('')
    onChange(next)
  }

  return (
    <div ref={root} className="flex flex-col gap-2">
      <LabelledField label={NEW_INVOICE_COPY.customer} error={error}>
        {(link) =>
          customer ? (
            <ListGroup>
              <ListRow
                {...linesOf(customer)}
                trailing={
                  <Button type="button" variant="neutral" size="sm" disabled={disabled} onClick={() => choose(null)}>
                    {NEW_INVOICE_COPY.changeCustomer}
                  </Button>
                }
              />
            </ListGroup>
          ) : (
            <SearchInput
              {...link}
              aria-label={NEW_INVOICE_COPY.search}
              placeholder={NEW_INVOICE_COPY.searchPlaceholder}
              value={text}
              onChange={(event) => setText(event.target.value)}
            />
          )
        }
      </LabelledField>
      {!customer && isSearching && (
        <p role="status" className="flex items-center gap-2 text-body-sm text-ink-2">
          <Spinner size="sm" aria-hidden />
          {NEW_INVOICE_COPY.searching}
        </p>
      )}
      {!customer && isFruitless && (
        <p role="status" className="text-body-sm text-ink-2">
          {NEW_INVOICE_COPY.notFound}
        </p>
      )}
      {!customer && (
        <ListGroup className="*:max-h-60 *:overflow-y-auto">
          {results.map((result) => (
            <ListRow key={result.id} asChild chevron={false} {...linesOf(result)}>
              <button type="button" onClick={() => choose(result)} />
            </ListRow>
          ))}
        </ListGroup>
      )}
    </div>
  )
}
