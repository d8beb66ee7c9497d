/*
 * Adds, changes or deletes one question of a survey's draft. The address names the survey, the
 * question and, for a new one, its type; from these a starting question is settled once, and the
 * editor keeps a working copy until it is submitted. Writes go through `changeDraft`, which
 * fetches the draft anew and applies the change to that, so questions added elsewhere in the
 * meantime are kept.
 */
import { useState } from 'react'
import { useQuery, useRouter } from '@/core/router'
import { sameJson } from '@/core/same-json'
import { toast } from '@/kit/feedback/toast'
import { ConfirmSheet } from '@/kit/overlays/confirm-sheet'
import { useFormPage } from '@/shell/base/use-form-page'
import { QUESTION_FORM_COPY } from '../builder/builder-copy'
import { createSurveyQuestion, idsOf, issuesOfQuestion, withoutQuestion, withQuestion } from '../builder/question-edits'
import { SurveyQuestionForm } from '../builder/survey-question-form'
import { isQuestionType, type SurveyDefinition, type SurveyQuestion } from '../model/survey-definition'
import { SurveysLoadError } from '../parts/surveys-load-error'
import { NEW_QUESTION, SURVEY_PAGE_TITLES, surveyBuilderPath } from '../survey-paths'
import { changeDraft } from './change-draft'
import { QUESTION_PAGE_COPY as COPY } from './edit-copy'
import { type LoadedSurvey, SurveyLoader } from './survey-loader'

export function SurveyQuestionPage() {
  const query = useQuery()
  const questionId = query.get('q')
  const type = query.get('type')
  // Without a question in the address, the survey id passed on is empty too, and the loader shows
  // its error instead of fetching. The key remounts the content when question or type changes;
  // otherwise the starting question chosen for the previous address would remain.
  return (
    <SurveyLoader surveyId={questionId && query.get('survey')} what={SURVEY_PAGE_TITLES.question} blocks={2}>
      {(loaded) => <AskedQuestion key={`${questionId} ${type}`} loaded={loaded} questionId={questionId} type={type} />}
    </SurveyLoader>
  )
}

interface AskedQuestionProps {
  loaded: LoadedSurvey
  questionId: string | null
  type: string | null
}

/**
 * There is no question to start from when the id is not in the draft, or when a new one is asked
 * for with an unknown type. Both end in the load error, whose retry leads back to the builder.
 */
function AskedQuestion({ loaded, questionId, type }: AskedQuestionProps) {
  const router = useRouter()
  const isNew = questionId === NEW_QUESTION
  // Once: a new question keeps the id that it was given, and a deleted one stays on screen until the page is left.
  const [initial] = useState(() => {
    const { questions } = loaded.stored.definition
    if (!isNew) return questions.find(({ id }) => id === questionId)
    return isQuestionType(type) ? createSurveyQuestion(type, idsOf(questions)) : undefined
  })

  if (initial) return <QuestionEditor {...loaded} initial={initial} isNew={isNew} />
  return (
    <SurveysLoadError
      what={SURVEY_PAGE_TITLES.question}
      onRetry={() => router.push(surveyBuilderPath(loaded.survey.id))}
    />
  )
}

/**
 * `initial` stays as the measure of what has changed, while `loaded` can be renewed by a reload or
 * a write without touching the working copy.
 */
function QuestionEditor({ initial, isNew, ...loaded }: LoadedSurvey & { initial: SurveyQuestion; isNew: boolean }) {
  const { definition } = loaded.stored
  const router = useRouter()
  const [question, setQuestion] = useState(initial)
  const [isRefused, setRefused] = useState(false)
  const [isAskingToDelete, setAskingToDelete] = useState(false)
  // Compared by content: a letter typed and removed again leaves the question unchanged, and the
  // submit button of an existing question goes back to disabled.
  const isChanged = !sameJson(question, initial)
  const { busy, save, sheet } = useFormPage({
    isDirty: isChanged,
    // Replaced, not pushed: back from the builder must not open a question that was just added or deleted.
    exit: () => router.replace(surveyBuilderPath(loaded.survey.id)),
  })
  // Worked out on every render but shown only after a refused submit. From then on the list
  // follows the edits, and an issue disappears as soon as it is solved.
  const issues = issuesOfQuestion(definition, question, 'customer')

  // `change` receives the freshly fetched definition; the inner `definition` hides the one from
  // the loaded page on purpose of that. The toast comes after the write, so a failed one announces
  // nothing.
  const saveDraft = (change: (stored: SurveyDefinition) => SurveyDefinition, done: string) =>
    save(async () => {
      await changeDraft(loaded, ({ title, definition }) => ({ title, definition: change(definition) }))
      toast.success(done)
    })

  // Issues are judged on the question in state, while the tidied version from the form is what
  // gets stored.
  function submit(tidied: SurveyQuestion) {
    if (issues.length > 0) setRefused(true)
    else void saveDraft((stored) => withQuestion(stored, tidied), isNew ? COPY.added : COPY.saved)
  }

  // The sheet is closed after the awaited save, so it remains open while the deletion is running.
  async function remove() {
    await saveDraft((stored) => withoutQuestion(stored, initial.id), COPY.removed)
    setAskingToDelete(false)
  }

  // A new question is not in the draft yet, so it gets no delete action, and it may be submitted
  // unchanged, which shows its issues if it has any.
  return (
    <>
      <SurveyQuestionForm
        question={question}
        onChange={setQuestion}
        onSubmit={submit}
        onDelete={isNew ? undefined : () => setAskingToDelete(true)}
        audience="customer"
        overallEnabled={definition.overall.enabled}
        errors={isRefused ? issues : []}
        submitLabel={isNew ? QUESTION_FORM_COPY.add : QUESTION_FORM_COPY.save}
        submitDisabled={!isNew && !isChanged}
        busy={busy}
      />
      <ConfirmSheet
        destructive
        open={isAskingToDelete}
        onOpenChange={setAskingToDelete}
        title={COPY.removeTitle}
        description={COPY.removeDescription}
        confirmLabel={QUESTION_FORM_COPY.remove}
        onConfirm={remove}
      />
      {sheet}
    </>
  )
}
