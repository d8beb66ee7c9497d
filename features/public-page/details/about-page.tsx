/*
 * Edits the about text of a page. `DetailsPage` is given `AboutForm`, which checks its input with
 * the zod schema and leaves saving, cancelling and the sheet to `useDetailsSave`. The text passes
 * through `textOrNull` on its way to the save.
 */
import { zodResolver } from '@hookform/resolvers/zod'
import { useForm } from 'react-hook-form'
import { LabelledField } from '@/kit/forms/labelled-field'
import { Textarea } from '@/kit/forms/textarea'
import type { LoadedPage } from '../parts/loaded-section'
import { workspaceOnlineAboutSchema } from '../workspace-online-schemas'
import { DetailsActions } from './details-actions'
import { ABOUT_COPY } from './details-copy'
import { DetailsPage } from './details-page'
import { textOrNull, useDetailsSave } from './use-details-save'

export const WorkspaceOnlineAboutPage = () => <DetailsPage id="about" form={AboutForm} />

function AboutForm({ workspaceId, page }: LoadedPage) {
  const { register, handleSubmit, formState } = useForm({
    resolver: zodResolver(workspaceOnlineAboutSchema),
    defaultValues: { about: page.about ?? '' },
  })
  // `formState` of react-hook-form is a proxy that re-renders only for the parts that are read, so
  // both have to be read during render for the button and the message to follow them.
  const { isDirty, errors } = formState
  const failure = { id: 'about-1', text: ABOUT_COPY.failed }
  const { busy, save, cancel, sheet } = useDetailsSave({ workspaceId, isDirty, failure })

  return (
    <>
      <form noValidate onSubmit={handleSubmit(({ about }) => save({ about: textOrNull(about) }))}>
        <LabelledField id="about" label={ABOUT_COPY.label} error={errors.about?.message}>
          {(link) => (
            <Textarea {...link} {...register('about')} rows={12} className="field-sizing-fixed" disabled={busy} />
          )}
        </LabelledField>
        <DetailsActions busy={busy} canSave={isDirty} onCancel={cancel} />
      </form>
      {sheet}
    </>
  )
}
