/*
 * Puts the form sections, the submit button and the failure message together for both adding and
 * editing a service. State, checks and saving are left to useServiceForm; what happens here is the
 * choice of wording and moving the focus to the first error after a submit.
 */
import type { SubmitEvent } from 'react'
import { flushSync } from 'react-dom'
import { Button } from '@/kit/actions/button'
import { StickyFormActions } from '@/kit/chrome/sticky-form-actions'
import { FieldError, FieldGroup } from '@/kit/forms/field'
import { OptionalDivider } from '@/kit/setup/optional-divider'
import type { MegaCategory, Service, ServiceInput } from '../service'
import { EDIT_SERVICE_COPY, NEW_SERVICE_COPY, SERVICES_COPY } from '../services-copy'
import { ServiceBasics, ServicePriceField, ServicePublicPage, ServiceTextField } from './service-form-sections'
import { useServiceForm } from './use-service-form'

interface ServiceFormProps {
  /** Absent for a new service. */
  service?: Service
  megaCategories: MegaCategory[]
  /** The page saves; a rejection is shown under the button. */
  onSubmit: (values: ServiceInput) => Promise<unknown>
}

export function ServiceForm({ service, megaCategories, onSubmit }: ServiceFormProps) {
  const copy = service ? EDIT_SERVICE_COPY : NEW_SERVICE_COPY
  const form = useServiceForm({ service, failureText: copy.saveFailed, onSubmit })

  function submit(event: SubmitEvent<HTMLFormElement>) {
    event.preventDefault()
    // The button stays in view while the fields scroll, so the first error may be far from it.
    flushSync(form.submit)
    // Finds the first match in document order, so an error on the name comes before one on the
    // category. Without an invalid field nothing matches and the focus stays put.
    event.currentTarget.querySelector<HTMLElement>('[aria-invalid=true], [data-invalid=true]')?.focus()
  }

  // Browser validation is off, so a submit reaches the handler even with broken fields. An edit
  // without changes cannot be submitted, while an untouched new service can be, which brings its
  // errors into view.
  return (
    <>
      <form noValidate onSubmit={submit}>
        <FieldGroup>
          <ServiceTextField form={form} field="name" />
          <ServiceBasics form={form} megaCategories={megaCategories} />
          <ServicePriceField form={form} />
          <OptionalDivider className="mt-2" />
          <ServiceTextField form={form} field="description" />
          <ServicePublicPage form={form} />
        </FieldGroup>
        <StickyFormActions>
          <div className="flex w-full flex-col gap-2 lg:items-end">
            <Button type="submit" disabled={service && !form.hasChanges} busy={form.busy} className="lg:min-w-40">
              {form.busy ? SERVICES_COPY.saving : copy.submit}
            </Button>
            <FieldError>{form.failure}</FieldError>
          </div>
        </StickyFormActions>
      </form>
      {form.sheet}
    </>
  )
}
