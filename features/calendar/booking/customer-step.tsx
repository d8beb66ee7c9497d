/*
 * Lets the user settle whose visit is booked, in one of three views: a search, the fields of a new
 * customer, or the summary of a chosen one. Which view shows follows from the form context, which
 * also holds the search text and the typed details, so the components here keep no copy of them.
 * Choosing or creating calls a context handler, the views change with `customerId`, and an effect
 * then moves the focus. The Next button hands over to the context's own step handler.
 */
import { Plus, Undo2, UserRound } from 'lucide-react'
import { useEffect, useRef } from 'react'
import { toEnglishDigits, toPersianDigits } from '@/core/digits'
import { formatCustomerName } from '@/features/customers/customer'
import { useCustomerSearch } from '@/features/customers/use-customer-search'
import { Button } from '@/kit/actions/button'
import { Spinner } from '@/kit/feedback/spinner'
import { FieldError, FieldSet } from '@/kit/forms/field'
import { Input } from '@/kit/forms/input'
import { LabelledField } from '@/kit/forms/labelled-field'
import { MobileInput } from '@/kit/forms/mobile-input'
import { Command, CommandGroup, CommandInput, CommandItem, CommandList } from '@/kit/overlays/command'
import { FlowFooter } from '@/shell/base/flow-page'
import { useAppointmentFormContext } from './appointment-form-context'
import { BOOKING_COPY, CUSTOMER_STEP_COPY as COPY } from './booking-copy'
import { CustomerSummary } from './customer-summary'
import type { NewCustomer } from './new-customer'

/**
 * `customerId` has to be set for a new customer too, since the search is drawn whenever it is
 * empty and would otherwise stand beside the new customer's fields.
 */
export function CustomerStep() {
  const { selectedCustomer, newCustomer, customerId, clearCustomer, loading, errors, validationError, handleNextStep } =
    useAppointmentFormContext()
  const fields = useRef<HTMLFieldSetElement>(null)
  const nextButton = useRef<HTMLButtonElement>(null)

  // Each view replaces the control that led to it, so the focus goes on to whatever is to be done next.
  const shownId = useRef(customerId)
  // Effects run after the new view is in the DOM, so the inputs found here are those of the view
  // just shown.
  useEffect(() => {
    // On mount the ref already holds the current id, so opening the step moves no focus; only a
    // later change of customer does.
    if (shownId.current === customerId) return
    shownId.current = customerId
    // For a new customer begun from a phone number, the phone input is filled and the first name
    // gets the focus. Where no input is empty, the Next button gets it.
    const emptyInput = [...(fields.current?.querySelectorAll('input') ?? [])].find(({ value }) => !value)
    ;(emptyInput ?? nextButton.current)?.focus()
  }, [customerId])

  // The footer lies outside the field set, so the Next button needs its own `disabled`. A
  // validation error of the step takes the place of the field's own message, so one message shows
  // at a time.
  return (
    <>
      <FieldSet ref={fields} disabled={loading} className="gap-4">
        {selectedCustomer && (
          <>
            <CustomerSummary customer={selectedCustomer} />
            <Button type="button" variant="neutral" onClick={clearCustomer}>
              {COPY.change}
            </Button>
          </>
        )}
        {newCustomer && <NewCustomerFields customer={newCustomer} />}
        {!customerId && <CustomerSearch />}
        <FieldError>{validationError ?? errors.customerId?.message}</FieldError>
      </FieldSet>
      <FlowFooter>
        <Button ref={nextButton} type="button" size="lg" disabled={loading} onClick={handleNextStep}>
          {BOOKING_COPY.next}
        </Button>
      </FlowFooter>
    </>
  )
}

/**
 * Fully controlled by the context: each keystroke passes on a whole customer, spread from the
 * current one, because leaving the spread out would drop the other two fields.
 */
function NewCustomerFields({ customer }: { customer: NewCustomer }) {
  const { setNewCustomer, clearCustomer } = useAppointmentFormContext()
  return (
    <>
      <div className="flex items-center justify-between gap-2">
        <p className="text-body-sm text-ink-2">{COPY.creating}</p>
        <Button type="button" variant="ghost" size="sm" className="-me-3" onClick={clearCustomer}>
          <Undo2 data-icon="inline-start" aria-hidden className="rtl:-scale-x-100" />
          {COPY.backToSearch}
        </Button>
      </div>
      <LabelledField label={COPY.phone}>
        {(link) => (
          <MobileInput {...link} value={customer.phone} onChange={(phone) => setNewCustomer({ ...customer, phone })} />
        )}
      </LabelledField>
      <div className="grid grid-cols-2 gap-3 sm:gap-5">
        {(['firstName', 'lastName'] as const).map((name) => (
          <LabelledField key={name} label={COPY[name]}>
            {(link) => (
              <Input
                {...link}
                dir="auto"
                value={customer[name]}
                onChange={(event) => setNewCustomer({ ...customer, [name]: event.target.value })}
              />
            )}
          </LabelledField>
        ))}
      </div>
    </>
  )
}

/**
 * The search text lives in the context, so unmounting this view once a customer is chosen does not
 * by itself discard it.
 */
function CustomerSearch() {
  const { customerSearchQuery, setCustomerSearchQuery, handleSelectCustomer, handleCreateNewCustomer } =
    useAppointmentFormContext()
  // Results are hidden while `isSearching`, which leaves "create" as the sole item in the list.
  // `isAnswered` is what holds Enter back until the results belong to the typed text.
  const { results, isSearching, isAnswered, isFruitless } = useCustomerSearch(customerSearchQuery, { minDigits: 3 })

  // The list's own filter is off because the results are already matched, and the items carry
  // customer ids as values, which a typed name would not match. Typed Persian digits are stored as
  // English ones, so ۰۹۱۲ is searched as 0912, and phones are turned back to Persian digits for
  // display.
  return (
    <LabelledField label={COPY.search}>
      {(link) => (
        <Command
          shouldFilter={false}
          className="h-auto shadow-card"
          // An Enter that outruns the answer would take the last search's customer, or make a second one.
          onKeyDown={(event) => event.key === 'Enter' && !isAnswered && event.preventDefault()}
        >
          <CommandInput
            {...link}
            inputMode="search"
            placeholder={COPY.searchPlaceholder}
            value={customerSearchQuery}
            onValueChange={(text) => setCustomerSearchQuery(toEnglishDigits(text))}
          />
          {isSearching && <Spinner size="sm" aria-label={COPY.searching} className="mx-auto my-3.5" />}
          {isFruitless && (
            <p role="status" className="py-2.5 text-center text-body-sm text-ink-2">
              {COPY.notFound}
            </p>
          )}
          <CommandList className="max-h-none">
            {!isSearching && results.length > 0 && (
              <CommandGroup heading={COPY.found}>
                {results.map((customer) => (
                  <CommandItem key={customer.id} value={customer.id} onSelect={() => handleSelectCustomer(customer)}>
                    <UserRound aria-hidden className="text-ink-2" />
                    <span className="min-w-0 flex-1 truncate">
                      <bdi>{formatCustomerName(customer.firstName, customer.lastName)}</bdi>
                    </span>
                    <bdi dir="ltr" className="-me-6.5 font-normal text-ink-2">
                      {toPersianDigits(customer.phone)}
                    </bdi>
                  </CommandItem>
                ))}
              </CommandGroup>
            )}
            <CommandItem onSelect={handleCreateNewCustomer}>
              <Plus aria-hidden />
              {COPY.create}
            </CommandItem>
          </CommandList>
        </Command>
      )}
    </LabelledField>
  )
}
