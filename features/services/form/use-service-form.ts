import { useEffect, useEffectEvent, useState } from 'react'
import { getErrorMessage } from '@/core/errors/error-message'
import { sameJson } from '@/core/same-json'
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
  const [stage, setStage] = useState<'editing' | 'saving' | 'saved'>('editing')
  const [failure, setFailure] = useState<string | null>(null)

  // In an effect, so that somebody who left while the request ran is not sent back a second page.
  const leaveSaved = useEffectEvent(onSaved)
  useEffect(() => {
    if (stage === 'saved') leaveSaved()
  }, [stage])

  const brokenRules = draftErrors(draft)
  const isValid = Object.keys(brokenRules).length === 0
  const errors: DraftErrors = showsErrors ? brokenRules : {}

  async function submit() {
    setShowsErrors(true)
    if (!isValid || stage !== 'editing') return
    setFailure(null)
    setStage('saving')
    try {
      await onSubmit(toServiceInput(draft))
      setStage('saved')
    } catch (error) {
      setFailure(getErrorMessage(error, failureText))
      setStage('editing')
    }
  }

  return {
    start,
    draft,
    errors,
    failure,
    isChanged: !sameJson(draft, start),
    busy: stage !== 'editing',
    change: (changes: Partial<ServiceDraft>) => setDraft((current) => ({ ...current, ...changes })),
    submit,
  }
}

export type ServiceFormState = ReturnType<typeof useServiceForm>
