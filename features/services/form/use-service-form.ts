import { useState } from 'react'
import { sameJson } from '@/core/same-json'
import { useSave } from '@/shell/base/use-save'
import type { Service, ServiceInput } from '../service'
import { toServiceInput } from '../service-schema'
import { type DraftErrors, draftErrors, draftOf, type ServiceDraft } from './service-draft'

interface ServiceFormOptions {
  service?: Service
  failureText: string
  onSubmit: (values: ServiceInput) => Promise<unknown>
  onSaved: () => void
}

export function useServiceForm({ service, failureText, onSubmit, onSaved }: ServiceFormOptions) {
  const [start] = useState(() => draftOf(service))
  const [draft, setDraft] = useState(start)
  const [showsErrors, setShowsErrors] = useState(false)
  const { busy, failure, save } = useSave({ onSaved, failureText })

  const brokenRules = draftErrors(draft)
  const isValid = Object.keys(brokenRules).length === 0
  const errors: DraftErrors = showsErrors ? brokenRules : {}

  function submit() {
    setShowsErrors(true)
    if (isValid) void save(() => onSubmit(toServiceInput(draft)))
  }

  return {
    start,
    draft,
    errors,
    failure,
    isChanged: !sameJson(draft, start),
    busy,
    change: (changes: Partial<ServiceDraft>) => setDraft((current) => ({ ...current, ...changes })),
    submit,
  }
}

export type ServiceFormState = ReturnType<typeof useServiceForm>
