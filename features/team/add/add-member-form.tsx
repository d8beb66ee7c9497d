/*
 * Takes a colleague's phone number as text, normalises and checks it, and sends it to the
 * workspace as a new member. The typed text is the one piece of local state; busy, failure, saving
 * and leaving come from useFormPage. Submitting either puts a fault beside the field or hands the
 * request to save, and exit leads to the team list.
 */
import { type SubmitEvent, useEffect, useRef, useState } from 'react'
import { useIntent } from '@/core/api/intent'
import { toEnglishDigits } from '@/core/digits'
import { useRouter } from '@/core/router'
import { Button } from '@/kit/actions/button'
import { StickyFormActions } from '@/kit/chrome/sticky-form-actions'
import { Input } from '@/kit/forms/input'
import { LabelledField } from '@/kit/forms/labelled-field'
import { phoneSchema } from '@/shell/base/sign-in-rules'
import { useFormPage } from '@/shell/base/use-form-page'
import { ADD_MEMBER_COPY, TEAM_COPY } from '../team-copy'
import { TEAM_PATH } from '../team-paths'
import { workspaceMembersApi } from '../workspace-members-api'

export function AddMemberForm({ workspaceId }: { workspaceId: string }) {
  const router = useRouter()
  const input = useRef<HTMLInputElement>(null)
  const [text, setText] = useState('')
  // Recomputed on every render, so the field keeps what was typed while the check and the request
  // use the normalised number. Text of spaces alone becomes '' and does not make the form dirty.
  const phone = toEnglishDigits(text.trim())
  const intent = useIntent()
  const { busy, failure, setFailure, save, leave, sheet } = useFormPage({
    isDirty: phone !== '',
    exit: () => router.replace(TEAM_PATH),
    failureText: ADD_MEMBER_COPY.failed,
  })

  // A disabled input has lost the focus.
  useEffect(() => {
    if (failure) input.current?.focus()
  }, [failure])

  function add(event: SubmitEvent) {
    event.preventDefault()
    // An empty field gets its own message and never reaches phoneSchema. A truthy result is the
    // message to show, and nothing is sent while there is one.
    const fault = phone ? phoneSchema(phone) : ADD_MEMBER_COPY.phoneMissing
    if (fault) return setFailure(fault)
    void save(() =>
      intent.send({ phone }, (key) => workspaceMembersApi.addWorkspaceUser(workspaceId, { phone }, key), {
        // Gives the number back only when the answer's member carries the same one. An answer with
        // no member, or with another number, yields an empty object.
        valuesOf: (added) => (added?.phone === phone ? { phone } : {}),
      }),
    )
  }

  return (
    <>
      <form noValidate onSubmit={add}>
        <LabelledField label={ADD_MEMBER_COPY.phoneLabel} error={failure} help={!failure && ADD_MEMBER_COPY.phoneHelp}>
          {(link) => (
            <Input
              ref={input}
              {...link}
              type="tel"
              inputMode="numeric"
              dir="ltr"
              autoComplete="tel"
              placeholder={ADD_MEMBER_COPY.phonePlaceholder}
              value={text}
              disabled={busy}
              onChange={(event) => {
                setText(event.target.value)
                // The message was about the previous text, so an edit takes it away and the help
                // text returns.
                setFailure(null)
              }}
            />
          )}
        </LabelledField>
        <StickyFormActions>
          <Button type="button" variant="neutral" disabled={busy} onClick={() => leave()}>
            {ADD_MEMBER_COPY.cancel}
          </Button>
          <Button type="submit" busy={busy}>
            {TEAM_COPY.add}
          </Button>
        </StickyFormActions>
      </form>
      {sheet}
    </>
  )
}
