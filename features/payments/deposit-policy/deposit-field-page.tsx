/*
 * Renders the pages that edit one part of the deposit policy, the amount or the customer note, on
 * a shared frame. The frame reads the policy and mounts a form once there is a workspace and data;
 * the form owns the draft and hands it to the page's fields through a render function. Submitting
 * sends only what was edited, so that savePolicy can merge it into what the server holds by then.
 * A failed save is also reported to the access hook, which decides whether the fields stay
 * editable.
 */
import { type ReactNode, type SubmitEvent, useState } from 'react'
import { changedSince } from '@/core/changed-fields'
import { useRouter } from '@/core/router'
import { sameJson } from '@/core/same-json'
import { PERMISSION_COPY, SAVE_CHANGES } from '@/core/shared-copy'
import { useRead } from '@/core/use-read'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Button } from '@/kit/actions/button'
import { StickyFormActions } from '@/kit/chrome/sticky-form-actions'
import { ErrorState } from '@/kit/feedback/error-state'
import { FormSkeleton } from '@/kit/feedback/form-skeleton'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'
import { toast } from '@/kit/feedback/toast'
import { useAttempt } from '@/kit/forms/use-attempt'
import { PageHeader } from '@/shell/base/page-header'
import { useFormPage } from '@/shell/base/use-form-page'
import { useFormRevision } from '@/shell/base/use-form-revision'
import type { DepositSettings } from '../deposit-settings'
import { DEPOSIT_SETTINGS_PATH } from '../payment-settings-paths'
import { DepositAmountFields } from './deposit-amount-fields'
import { DepositNoteField } from './deposit-note-field'
import { AMOUNT_COPY, POLICY_COPY } from './policy-copy'
import { AMOUNT_FIELDS, type CheckedField, errorsAmong, NOTE_FIELDS, type PolicyEditorProps } from './policy-editor'
import { policyFailureText, readPolicy, savePolicy } from './policy-requests'
import { type PolicyAccess, usePolicyAccess } from './use-policy-access'

/**
 * Who has to pay is not asked here: PolicyRows changes appliesTo through its own sheet.
 */
export function DepositAmountPage() {
  return (
    <DepositFieldPage title={AMOUNT_COPY.title} relevant={AMOUNT_FIELDS} saveToast={AMOUNT_COPY.saved}>
      {(editor) => <DepositAmountFields {...editor} showAppliesTo={false} />}
    </DepositFieldPage>
  )
}

export function DepositNotePage() {
  return (
    <DepositFieldPage
      title={POLICY_COPY.note}
      description={POLICY_COPY.noteHint}
      relevant={NOTE_FIELDS}
      saveToast={POLICY_COPY.noteSaved}
    >
      {(editor) => <DepositNoteField {...editor} />}
    </DepositFieldPage>
  )
}

interface FieldSet {
  relevant: CheckedField[]
  saveToast: string
  children: (editor: PolicyEditorProps) => ReactNode
}

/**
 * Error and form are separate conditions, so both show if a read fails while data is still held.
 * The form is keyed by workspace, so a draft cannot carry over to another one.
 */
function DepositFieldPage({ title, description, ...fields }: FieldSet & { title: string; description?: string }) {
  const workspaceId = useWorkspaceId()
  const access = usePolicyAccess(workspaceId)
  // readPolicy does not get the revision; it is there only as an argument of the read.
  const {
    status,
    data: policy,
    reload,
  } = useRead((id: string, _revision: number) => readPolicy(id), workspaceId, useFormRevision())
  return (
    <div className="flex flex-col gap-5">
      <PageHeader title={title} description={description} />
      {!access.mayEdit && <p className="text-body-sm text-ink-2">{PERMISSION_COPY.ownerOrAdminOnly}</p>}
      {!workspaceId && <NoWorkspaceNotice />}
      {status === 'failed' && <ErrorState title={POLICY_COPY.loadFailed} onRetry={reload} />}
      {workspaceId && status === 'loading' && <FormSkeleton fields={2} />}
      {workspaceId && policy && (
        <FieldForm key={workspaceId} workspaceId={workspaceId} stored={policy.settings} {...access} {...fields} />
      )}
    </div>
  )
}

type FieldFormProps = FieldSet & PolicyAccess & { workspaceId: string; stored: DepositSettings }

function FieldForm({ workspaceId, stored, mayEdit, noteFailure, relevant, saveToast, children }: FieldFormProps) {
  const router = useRouter()
  // Takes stored at mount only: a later read does not overwrite what is being typed.
  const [draft, setDraft] = useState(stored)
  // Built once, so changes are measured from the settings this form opened with, even after stored
  // has been replaced by a newer read.
  const [changesIn] = useState(() => changedSince(stored))
  const { errors, passes } = useAttempt(errorsAmong(relevant, draft))
  // Without mayEdit the form is never dirty, so a role lost during a save leaves no edits that
  // seem worth keeping.
  const { busy, save, hasChanges, sheet } = useFormPage({
    isDirty: mayEdit && !sameJson(draft, stored),
    exit: () => router.replace(DEPOSIT_SETTINGS_PATH),
    toastText: (error) => policyFailureText(error),
    onFailure: noteFailure,
  })

  function submit(event: SubmitEvent<HTMLFormElement>) {
    event.preventDefault()
    if (!mayEdit || !hasChanges || !passes(event.currentTarget)) return
    void save(async () => {
      // The whole draft goes along because a changed figure needs its type: if the stored type was
      // switched meanwhile, savePolicy writes all three amount fields from it. A rejection here
      // skips the success toast.
      await savePolicy(workspaceId, changesIn(draft), draft)
      toast.success(saveToast)
    })
  }

  // Merges into the current draft, not the rendered one, so two patches within one event both
  // count.
  const patch = (fields: Partial<DepositSettings>) => setDraft((current) => ({ ...current, ...fields }))
  return (
    <>
      <form noValidate onSubmit={submit}>
        {children({ draft, patch, errors, disabled: busy || !mayEdit })}
        {mayEdit && (
          <StickyFormActions>
            <Button type="submit" busy={busy} disabled={!hasChanges}>
              {SAVE_CHANGES}
            </Button>
          </StickyFormActions>
        )}
      </form>
      {sheet}
    </>
  )
}
