/*
 * Lays out all the fields of one question, with parts that depend on its type and on whether it is
 * scored. The question is controlled from outside: the fields send partial changes to `edit`,
 * which merges them and reports the whole question. It works in two ways, as a complete form with
 * a submit button when `onSubmit` is given, or as bare fields inside a caller such as the
 * builder's dialog.
 */
import { Trash2 } from 'lucide-react'
import type { SubmitEvent } from 'react'
import { Button } from '@/kit/actions/button'
import { StickyFormActions } from '@/kit/chrome/sticky-form-actions'
import { SURVEY_LIMITS, type SurveyAudience, type SurveyQuestion } from '../model/survey-definition'
import { QUESTION_FORM_COPY as COPY } from './builder-copy'
import { IssueLines, submitShowingIssues } from './issue-lines'
import { tidyQuestion } from './question-edits'
import { QuestionOptions } from './question-options'
import { LineField, QuestionTitleField } from './text-fields'
import { GoodAnswerField, TypeFields } from './type-fields'

interface SurveyQuestionFormProps {
  question: SurveyQuestion
  onChange: (question: SurveyQuestion) => void
  /** Receives the tidied question. Without it there is no form and no submit button: the caller brings both. */
  onSubmit?: (question: SurveyQuestion) => void
  /**
   * Left out for a question that is not stored yet, which hides the delete button.
   */
  onDelete?: () => void
  audience: SurveyAudience
  overallEnabled: boolean
  /**
   * Shown as given: the form does no validation of its own, so the caller decides when issues
   * become visible.
   */
  errors?: string[]
  submitLabel?: string
  submitDisabled?: boolean
  /** A save is under way. The form takes no input meanwhile, which would not be part of it. */
  busy?: boolean
}

export function SurveyQuestionForm({
  question,
  onChange,
  onSubmit,
  onDelete,
  audience,
  overallEnabled,
  errors = [],
  submitLabel = COPY.save,
  submitDisabled,
  busy,
}: SurveyQuestionFormProps) {
  // The change is spread last, so an undefined in it overrides the old value. An emptied help text
  // is cleared this way.
  function edit(change: Partial<SurveyQuestion>) {
    if (!busy) onChange({ ...question, ...change })
  }

  function submit(event: SubmitEvent<HTMLFormElement>) {
    // Without this the browser would submit the form itself and load a page.
    event.preventDefault()
    // The conditions are checked here too, since a form can be submitted without a click on its
    // button. If the caller sets `errors` while `onSubmit` runs, the flush has rendered them by
    // the time they are scrolled to.
    if (!submitDisabled && !busy) submitShowingIssues(event.currentTarget, () => onSubmit?.(tidyQuestion(question)))
  }

  const fields = (
    <div data-slot="survey-question-form" className="flex flex-col gap-5">
      <QuestionTitleField
        help={COPY.placeholders[audience]}
        value={question.title}
        onChange={(title) => edit({ title })}
      />
      <LineField
        label={COPY.help}
        maxLength={SURVEY_LIMITS.help}
        value={question.help}
        onChange={(help) => edit({ help: help || undefined })}
      />
      <TypeFields question={question} edit={edit} />
      <QuestionOptions question={question} edit={edit} audience={audience} overallEnabled={overallEnabled} />
      {question.type === 'boolean' && question.scored && <GoodAnswerField question={question} edit={edit} />}
      <IssueLines messages={errors} />
      {onDelete && (
        <Button type="button" variant="destructive" className="self-start" disabled={busy} onClick={() => onDelete()}>
          <Trash2 data-icon="inline-start" />
          {COPY.remove}
        </Button>
      )}
    </div>
  )

  // A caller without `onSubmit` has its own save button, so `submitLabel` and `submitDisabled`
  // have no effect here.
  if (!onSubmit) return fields
  // `noValidate` turns off the browser's own checks and bubbles, which leaves the issue lines as
  // the place where problems are told.
  return (
    <form noValidate onSubmit={submit}>
      {fields}
      <StickyFormActions>
        <Button type="submit" size="lg" busy={busy} disabled={submitDisabled}>
          {submitLabel}
        </Button>
      </StickyFormActions>
    </form>
  )
}
