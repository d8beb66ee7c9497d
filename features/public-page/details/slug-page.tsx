/*
 * Lets the page's slug be edited, with a live word on whether it is free. The typed value goes
 * from the form to useSlugAvailability, whose answer feeds both the status line and canSave.
 * Submitting saves a first slug at once, while replacing an existing one waits in pendingSlug for
 * the confirm sheet. Both ways end in useDetailsSave, which gets checkAgain as its failure
 * handler, so the slug can be asked about anew after a refusal.
 */
import { zodResolver } from '@hookform/resolvers/zod'
import { CircleAlert, CircleCheck, CircleX } from 'lucide-react'
import { useState } from 'react'
import { useForm, useWatch } from 'react-hook-form'
import { Spinner } from '@/kit/feedback/spinner'
import { InputGroup, InputGroupAddon, InputGroupInput, InputGroupText } from '@/kit/forms/input-group'
import { LabelledField } from '@/kit/forms/labelled-field'
import { cn } from '@/kit/foundation/cn'
import { ConfirmSheet } from '@/kit/overlays/confirm-sheet'
import { afterSheetClosed } from '@/kit/overlays/overlay-history'
import type { LoadedPage } from '../parts/loaded-section'
import { PAGE_LINK_PREFIX } from '../public-page-url'
import { SLUG_MIN, workspaceOnlineSlugSchema } from '../workspace-online-schemas'
import { DetailsActions } from './details-actions'
import { SLUG_COPY } from './details-copy'
import { DetailsPage } from './details-page'
import { useDetailsSave } from './use-details-save'
import { useSlugAvailability } from './use-slug-availability'

export const WorkspaceOnlineSlugPage = () => <DetailsPage id="slug" form={SlugForm} />

function SlugForm({ workspaceId, page }: LoadedPage) {
  // The status is part of the form's values but has no field here, and submit passes on the slug
  // alone.
  const { register, control, handleSubmit, formState } = useForm({
    resolver: zodResolver(workspaceOnlineSlugSchema),
    defaultValues: { slug: page.slug ?? '', status: page.status },
  })
  const { isDirty, errors } = formState
  const typed = useWatch({ control, name: 'slug' })
  const availability = useSlugAvailability(workspaceId, typed, page.slug)
  const failure = { id: 'link-1', text: SLUG_COPY.failed }
  const onFailure = availability.checkAgain
  const { busy, save, cancel, sheet } = useDetailsSave({ workspaceId, isDirty, failure, onFailure })
  const [pendingSlug, setPendingSlug] = useState<string | null>(null)

  // The same bound below which useSlugAvailability asks nothing, so a short slug gets the help
  // text instead of a server check.
  const isTooShort = typed.length < SLUG_MIN
  // Only a definite "taken" blocks here. Null passes, so neither the half second before a check
  // starts nor a failed check locks the button; the save itself then decides.
  const canSave = isDirty && !isTooShort && !availability.isChecking && availability.isAvailable !== false

  function submit({ slug }: { slug: string }) {
    // Submitting with the Enter key can reach this without the button, so the rule is tested
    // again.
    if (!canSave) return
    if (page.slug) setPendingSlug(slug)
    else void save({ slug })
  }

  function confirm() {
    setPendingSlug(null)
    // This closure still holds the slug of the render it was made in, so clearing the state above
    // does not blank what is saved.
    afterSheetClosed(() => void save({ slug: pendingSlug }))
  }

  return (
    <>
      <form noValidate onSubmit={handleSubmit(submit)}>
        <LabelledField
          id="slug"
          label={SLUG_COPY.label}
          error={errors.slug?.message}
          help={isTooShort && SLUG_COPY.tooShort}
        >
          {(link) => (
            <InputGroup dir="ltr">
              <InputGroupAddon>
                <InputGroupText className="whitespace-nowrap large-text:hidden">{PAGE_LINK_PREFIX}</InputGroupText>
              </InputGroupAddon>
              <InputGroupInput
                {...link}
                {...register('slug')}
                dir="ltr"
                placeholder={SLUG_COPY.placeholder}
                autoCapitalize="none"
                autoComplete="off"
                spellCheck={false}
                disabled={busy}
              />
            </InputGroup>
          )}
        </LabelledField>
        <AvailabilityLine {...availability} />
        <DetailsActions busy={busy} canSave={canSave} label={SLUG_COPY.save} onCancel={cancel} />
      </form>
      <ConfirmSheet
        open={pendingSlug !== null}
        onOpenChange={() => setPendingSlug(null)}
        title={SLUG_COPY.confirmTitle}
        description={SLUG_COPY.confirmBody}
        confirmLabel={SLUG_COPY.save}
        onConfirm={confirm}
      />
      {sheet}
    </>
  )
}

const LINES = {
  checking: { icon: <Spinner size="sm" aria-hidden />, text: SLUG_COPY.checking, tone: 'text-ink-2' },
  free: { icon: <CircleCheck />, text: SLUG_COPY.free, tone: 'text-success' },
  taken: { icon: <CircleX />, text: SLUG_COPY.taken, tone: 'text-danger' },
  failed: { icon: <CircleAlert />, text: SLUG_COPY.checkFailed, tone: 'text-danger' },
}

/**
 * The hook sets one fact at a time over an undecided base. With none set, as before the typing
 * rests, there is no line.
 */
function lineOf({ isChecking, isAvailable, error }: ReturnType<typeof useSlugAvailability>) {
  if (isChecking) return LINES.checking
  if (isAvailable !== null) return isAvailable ? LINES.free : LINES.taken
  return error ? LINES.failed : undefined
}

/**
 * The paragraph stays mounted and keeps its height when empty, so the buttons below don't jump and
 * screen readers have a live region in place before its text changes.
 */
function AvailabilityLine(availability: ReturnType<typeof useSlugAvailability>) {
  const line = lineOf(availability)
  return (
    <p role="status" className={cn('icons-4 mt-2 flex min-h-6 items-center gap-1.5 text-body-sm', line?.tone)}>
      {line?.icon}
      {line?.text}
    </p>
  )
}
