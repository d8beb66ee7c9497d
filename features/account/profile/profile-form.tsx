/*
 * Edits the names and email of an account. The inputs write to a draft, which is compared with the
 * values last loaded to tell whether there is anything to save. A save sends the changes, takes
 * the server's answer as the new starting point, puts it in the store and then refreshes the
 * profile. The phone number is only shown, and only when there is one.
 */
import { Save } from 'lucide-react'
import { type ChangeEvent, type SubmitEvent, useMemo, useRef, useState } from 'react'
import { reasonOr } from '@/core/api/tell-failure'
import { changedSince } from '@/core/changed-fields'
import { toPersianDigits } from '@/core/digits'
import { useRouter } from '@/core/router'
import { type Account, readProfile } from '@/core/session/account'
import { authApi } from '@/core/session/auth-api'
import { useAuthStore } from '@/core/session/auth-store'
import { useAuth } from '@/core/session/use-auth'
import { Button } from '@/kit/actions/button'
import { StickyFormActions } from '@/kit/chrome/sticky-form-actions'
import { toast } from '@/kit/feedback/toast'
import { FieldGroup } from '@/kit/forms/field'
import { Input } from '@/kit/forms/input'
import { LabelledField } from '@/kit/forms/labelled-field'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { useFormPage } from '@/shell/base/use-form-page'
import { PROFILE_COPY } from '../account-copy'
import { draftOf, fieldsOf, hasBadEmail, isChanged, type ProfileDraft } from './profile-draft'

export function ProfileForm({ account }: { account: Account }) {
  const router = useRouter()
  const { refreshProfile } = useAuth()
  const emailInput = useRef<HTMLInputElement>(null)
  // The account is read only when the form is first drawn, so a later change of the prop does not
  // overwrite what is being typed.
  const [loaded, setLoaded] = useState(() => draftOf(account))
  const [draft, setDraft] = useState(loaded)
  // Compares in the form in which fields are sent, trimmed and with null for blank. It is rebuilt
  // when a save brings new loaded values.
  const changesIn = useMemo(() => changedSince(fieldsOf(loaded)), [loaded])
  const [badEmail, setBadEmail] = useState(false)
  const {
    busy: saving,
    save,
    hasChanges,
    sheet,
  } = useFormPage({
    isDirty: isChanged(draft, loaded),
    exit: router.back,
    stays: true,
    toastText: reasonOr(PROFILE_COPY.failed),
  })

  // Inputs are disabled during a save because its answer replaces the whole draft, and anything
  // typed meanwhile would be lost.
  const inputOf = (field: keyof ProfileDraft) => ({
    value: draft[field],
    disabled: saving,
    onChange({ target: { value } }: ChangeEvent<HTMLInputElement>) {
      // Builds on the latest draft rather than the one of this render, so quick changes to two
      // fields are both kept.
      setDraft((typed) => ({ ...typed, [field]: value }))
      // The error goes at the first change to the email and is judged again only on submit.
      if (field === 'email') setBadEmail(false)
    },
  })

  function submit(event: SubmitEvent) {
    event.preventDefault()
    const fields = fieldsOf(draft)
    // The form has noValidate, so the browser does not check the email and this has to. Nothing is
    // sent, and the focus moves to the field to be corrected.
    if (hasBadEmail(fields)) {
      setBadEmail(true)
      emailInput.current?.focus()
      return
    }
    void save(async () => {
      const { account: saved } = readProfile(await authApi.updateProfile(changesIn(fields)))
      // Both are set from the same answer, so the form counts as unchanged again and shows the
      // values as the server returned them.
      setLoaded(draftOf(saved))
      setDraft(draftOf(saved))
      // The refresh draws this page anew from the store. Should its read fail, the old values must not come back.
      useAuthStore.getState().setAccount(saved)
      await refreshProfile()
      // Reached only if neither the update nor the refresh has thrown.
      toast.success(PROFILE_COPY.saved)
    })
  }

  return (
    <>
      <form noValidate onSubmit={submit}>
        <FieldGroup>
          <LabelledField label={PROFILE_COPY.firstName}>
            {(link) => <Input {...link} {...inputOf('firstName')} dir="auto" autoComplete="given-name" />}
          </LabelledField>
          <LabelledField label={PROFILE_COPY.lastName}>
            {(link) => <Input {...link} {...inputOf('lastName')} dir="auto" autoComplete="family-name" />}
          </LabelledField>
          <LabelledField label={PROFILE_COPY.email} error={badEmail && PROFILE_COPY.badEmail}>
            {(link) => (
              <Input
                {...link}
                {...inputOf('email')}
                ref={emailInput}
                type="email"
                dir="ltr"
                autoComplete="email"
                placeholder={PROFILE_COPY.emailPlaceholder}
              />
            )}
          </LabelledField>
          {account.phone && (
            <ListGroup>
              <ListRow title={PROFILE_COPY.phone} trailing={<bdi dir="ltr">{toPersianDigits(account.phone)}</bdi>} />
            </ListGroup>
          )}
        </FieldGroup>
        <StickyFormActions>
          <Button type="submit" disabled={!hasChanges} busy={saving}>
            <Save data-icon="inline-start" />
            {saving ? PROFILE_COPY.saving : PROFILE_COPY.save}
          </Button>
        </StickyFormActions>
      </form>
      {sheet}
    </>
  )
}
