/*
 * Holds the state of the service form: the starting values, the current draft and whether errors
 * are shown yet. Comparing draft and start tells the page logic if there are unsaved changes, and
 * a submit passes on the converted draft only if it breaks no rule.
 */
import { useState } from 'react'
import { sameJson } from '@/core/same-json'
import { useFormPage } from '@/shell/base/use-form-page'
import type { Service, ServiceInput } from '../service'
import { SERVICES_PATH } from '../service-paths'
import { toServiceInput } from '../service-schema'
import { type DraftErrors, draftErrors, draftOf, type ServiceDraft } from './service-draft'

interface ServiceFormOptions {
  service?: Service
  failureText: string
  onSubmit: (values: ServiceInput) => Promise<unknown>
}

export function useServiceForm({ service, failureText, onSubmit }: ServiceFormOptions) {
  // Fixed at the first render, so a changed service prop neither resets the draft nor moves the
  // point of comparison.
  const [start] = useState(() => draftOf(service))
  const [draft, setDraft] = useState(start)
  const [showsErrors, setShowsErrors] = useState(false)
  const { save, ...page } = useFormPage({ isDirty: !sameJson(draft, start), exit: SERVICES_PATH, failureText })

  const brokenRules = draftErrors(draft)
  const isValid = Object.keys(brokenRules).length === 0
  // Hidden until the first submit; after that they follow the draft with each change.
  const errors: DraftErrors = showsErrors ? brokenRules : {}

  function submit() {
    setShowsErrors(true)
    if (isValid) void save(() => onSubmit(toServiceInput(draft)))
  }

  return {
    start,
    draft,
    errors,
    ...page,
    // Merges into the latest draft, so two changes before one render are both kept.
    change: (changes: Partial<ServiceDraft>) => setDraft((current) => ({ ...current, ...changes })),
    submit,
  }
}

export type ServiceFormState = ReturnType<typeof useServiceForm>
