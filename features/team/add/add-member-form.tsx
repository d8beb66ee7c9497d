import { type SubmitEvent, useEffect, useId, useRef, useState } from 'react'
import { toEnglishDigits } from '@/core/digits'
import { getErrorMessage } from '@/core/errors/error-message'
import { useRouter } from '@/core/router'
import { Button } from '@/kit/actions/button'
import { StickyFormActions } from '@/kit/chrome/sticky-form-actions'
import { Spinner } from '@/kit/feedback/spinner'
import { Field, FieldDescription, FieldError, FieldLabel } from '@/kit/forms/field'
import { Input } from '@/kit/forms/input'
import { phoneSchema } from '@/shell/base/sign-in-rules'
import { useUnsavedLeave } from '@/shell/base/use-unsaved-leave'
import { ADD_MEMBER_COPY, TEAM_COPY } from '../team-copy'
import { TEAM_PATH } from '../team-paths'
import { invalidateWorkspaceMembers } from '../workspace-member-keys'
import { workspaceMembersApi } from '../workspace-members-api'

export function AddMemberForm({ workspaceId }: { workspaceId: string }) {
  const router = useRouter()
  const id = useId()
  const input = useRef<HTMLInputElement>(null)
  const [text, setText] = useState('')
  const [error, setError] = useState<string | null>(null)
  const [stage, setStage] = useState<'typing' | 'sending' | 'added'>('typing')
  const phone = toEnglishDigits(text.trim())
  const busy = stage !== 'typing'
  const leave = useUnsavedLeave(phone !== '' && stage !== 'added', () => router.push(TEAM_PATH))

  // In an effect, so that somebody who left while the request ran is not pulled back.
  useEffect(() => {
    if (stage === 'added') router.replace(TEAM_PATH)
  }, [stage, router])

  // A disabled input has lost the focus.
  useEffect(() => {
    if (error) input.current?.focus()
  }, [error])

  async function add(event: SubmitEvent) {
    event.preventDefault()
    const fault = phone ? phoneSchema(phone) : ADD_MEMBER_COPY.phoneMissing
    setError(fault ?? null)
    if (fault) return
    setStage('sending')
    try {
      await workspaceMembersApi.addWorkspaceUser(workspaceId, { phone })
      void invalidateWorkspaceMembers(workspaceId)
      setStage('added')
    } catch (failure) {
      setError(getErrorMessage(failure, ADD_MEMBER_COPY.failed))
      setStage('typing')
    }
  }

  return (
    <>
      <form noValidate onSubmit={add}>
        <Field>
          <FieldLabel htmlFor={id}>{ADD_MEMBER_COPY.phoneLabel}</FieldLabel>
          <Input
            ref={input}
            id={id}
            type="tel"
            inputMode="numeric"
            dir="ltr"
            autoComplete="tel"
            placeholder={ADD_MEMBER_COPY.phonePlaceholder}
            value={text}
            disabled={busy}
            aria-invalid={error !== null}
            aria-describedby={`${id}-note`}
            onChange={(event) => {
              setText(event.target.value)
              setError(null)
            }}
          />
          {error ? (
            <FieldError id={`${id}-note`}>{error}</FieldError>
          ) : (
            <FieldDescription id={`${id}-note`}>{ADD_MEMBER_COPY.phoneHelp}</FieldDescription>
          )}
        </Field>
        <StickyFormActions>
          <Button type="button" variant="neutral" disabled={busy} onClick={() => leave.ask()}>
            {ADD_MEMBER_COPY.cancel}
          </Button>
          <Button type="submit" disabled={busy} aria-busy={busy}>
            {busy && <Spinner size="sm" data-icon="inline-start" aria-hidden />}
            {TEAM_COPY.add}
          </Button>
        </StickyFormActions>
      </form>
      {leave.sheet}
    </>
  )
}
