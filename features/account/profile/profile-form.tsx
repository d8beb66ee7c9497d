import { Save } from 'lucide-react'
import { type ChangeEvent, type SubmitEvent, useId, useRef, useState } from 'react'
import { toPersianDigits } from '@/core/digits'
import { getErrorMessage } from '@/core/errors/error-message'
import { useRouter } from '@/core/router'
import { type Account, readProfile } from '@/core/session/account'
import { authApi } from '@/core/session/auth-api'
import { useAuthStore } from '@/core/session/auth-store'
import { useAuth } from '@/core/session/use-auth'
import { invalidateWorkspaceMembers } from '@/features/team/workspace-member-keys'
import { Button } from '@/kit/actions/button'
import { StickyFormActions } from '@/kit/chrome/sticky-form-actions'
import { Spinner } from '@/kit/feedback/spinner'
import { toast } from '@/kit/feedback/toast'
import { Field, FieldError, FieldGroup, FieldLabel } from '@/kit/forms/field'
import { Input } from '@/kit/forms/input'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { useUnsavedLeave } from '@/shell/base/use-unsaved-leave'
import { PROFILE_COPY } from '../account-copy'
import { draftOf, fieldsOf, hasBadEmail, isChanged, type ProfileDraft } from './profile-draft'

export function ProfileForm({ account }: { account: Account }) {
  const router = useRouter()
  const { refreshProfile } = useAuth()
  const id = useId()
  const emailInput = useRef<HTMLInputElement>(null)
  const [loaded, setLoaded] = useState(() => draftOf(account))
  const [draft, setDraft] = useState(loaded)
  const [badEmail, setBadEmail] = useState(false)
  const [saving, setSaving] = useState(false)
  const maySave = isChanged(draft, loaded) && !saving
  const leave = useUnsavedLeave(maySave, router.back)

  const inputOf = (field: keyof ProfileDraft) => ({
    id: `${id}-${field}`,
    value: draft[field],
    disabled: saving,
    onChange({ target: { value } }: ChangeEvent<HTMLInputElement>) {
      setDraft((typed) => ({ ...typed, [field]: value }))
      if (field === 'email') setBadEmail(false)
    },
  })

  async function save(event: SubmitEvent) {
    event.preventDefault()
    const fields = fieldsOf(draft)
    if (hasBadEmail(fields)) {
      setBadEmail(true)
      emailInput.current?.focus()
      return
    }
    setSaving(true)
    try {
      const { account: saved, memberships } = readProfile(await authApi.updateProfile(fields))
      setLoaded(draftOf(saved))
      setDraft(draftOf(saved))
      // The refresh draws this page anew from the store. Should its read fail, the old values must not come back.
      useAuthStore.getState().setAccount(saved)
      for (const { workspaceId } of memberships) void invalidateWorkspaceMembers(workspaceId)
      await refreshProfile()
      toast.success(PROFILE_COPY.saved)
    } catch (error) {
      toast.error(getErrorMessage(error, PROFILE_COPY.failed))
    }
    setSaving(false)
  }

  return (
    <>
      <form noValidate onSubmit={save}>
        <FieldGroup>
          <Field>
            <FieldLabel htmlFor={`${id}-firstName`}>{PROFILE_COPY.firstName}</FieldLabel>
            <Input {...inputOf('firstName')} dir="auto" autoComplete="given-name" />
          </Field>
          <Field>
            <FieldLabel htmlFor={`${id}-lastName`}>{PROFILE_COPY.lastName}</FieldLabel>
            <Input {...inputOf('lastName')} dir="auto" autoComplete="family-name" />
          </Field>
          <Field>
            <FieldLabel htmlFor={`${id}-email`}>{PROFILE_COPY.email}</FieldLabel>
            <Input
              {...inputOf('email')}
              ref={emailInput}
              type="email"
              dir="ltr"
              autoComplete="email"
              placeholder={PROFILE_COPY.emailPlaceholder}
              aria-invalid={badEmail}
              aria-describedby={badEmail ? `${id}-error` : undefined}
            />
            {badEmail && <FieldError id={`${id}-error`}>{PROFILE_COPY.badEmail}</FieldError>}
          </Field>
          {account.phone && (
            <ListGroup>
              <ListRow title={PROFILE_COPY.phone} trailing={<bdi dir="ltr">{toPersianDigits(account.phone)}</bdi>} />
            </ListGroup>
          )}
        </FieldGroup>
        <StickyFormActions>
          <Button type="submit" disabled={!maySave} aria-busy={saving}>
            {saving ? <Spinner size="sm" data-icon="inline-start" aria-hidden /> : <Save data-icon="inline-start" />}
            {saving ? PROFILE_COPY.saving : PROFILE_COPY.save}
          </Button>
        </StickyFormActions>
      </form>
      {leave.sheet}
    </>
  )
}
