/*
 * Shows a survey's name, its overall question, its list of questions and a live preview, all drawn
 * from `value`. A change travels up through `onChange` as a whole new value, and the issues are
 * worked out again from what comes back. The component's own state is the task of the dialog,
 * which holds unsaved copies until they are saved. If the parent brings its own editing callbacks,
 * opening a question or the overall texts goes there instead, while the type picker remains here.
 */
import { Plus } from 'lucide-react'
import { useState } from 'react'
import { Button } from '@/kit/actions/button'
import { FieldDescription } from '@/kit/forms/field'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { SectionHeader } from '@/kit/lists/section-header'
import { SwitchRow } from '@/kit/lists/switch-row'
import { afterSheetClosed } from '@/kit/overlays/overlay-history'
import {
  isQuestionType,
  OVERALL_ID,
  QUESTION_TYPES,
  type QuestionType,
  SURVEY_LIMITS,
  type SurveyAudience,
  type SurveyDefinition,
  type SurveyQuestion,
  type SurveyValue,
} from '../model/survey-definition'
import type { SurveyTextContext } from '../model/survey-text'
import { validateDefinitionDetailed } from '../model/survey-validation'
import { NEW_QUESTION } from '../survey-paths'
import { BUILDER_COPY as COPY, DEFAULT_OVERALL_TITLES, QUESTION_FORM_COPY } from './builder-copy'
import { BuilderDialog, type BuilderTask } from './builder-dialog'
import { BuilderPreview } from './builder-preview'
import { IssueLines } from './issue-lines'
import { createSurveyQuestion, idsOf } from './question-edits'
import { SurveyQuestionRow } from './survey-question-row'
import { LineField } from './text-fields'

const NAME_MAX_LENGTH = 120
/**
 * Going beyond these numbers brings a warning and blocks nothing: an owner survey gets it from the
 * sixth question on. The hard limit is `SURVEY_LIMITS.questions`, which disables the add button.
 */
const RECOMMENDED_QUESTIONS = { owner: 5, customer: 10 } satisfies Record<SurveyAudience, number>

interface SurveyBuilderProps {
  value: SurveyValue
  onChange: (value: SurveyValue) => void
  audience: SurveyAudience
  /** Questions are edited elsewhere: it receives a question's id, or "new" and a type. It may navigate. */
  onEditQuestion?: (questionId: string, type?: QuestionType) => void
  /** In place of the dialog of the overall question's texts. */
  onEditScoreText?: () => void
  /**
   * Plain strings are accepted. Those that are not question types are filtered out before they
   * reach the picker.
   */
  allowedTypes?: readonly string[]
  showPreview?: boolean
  previewContext?: SurveyTextContext
}

/** Edits a survey's name and questions. It reports every change and saves nothing. */
export function SurveyBuilder({
  value,
  onChange,
  audience,
  onEditQuestion,
  onEditScoreText,
  allowedTypes = QUESTION_TYPES,
  showPreview = true,
  previewContext,
}: SurveyBuilderProps) {
  const [task, setTask] = useState<BuilderTask | null>(null)
  const { definition } = value
  const { overall, questions } = definition
  // This judges the definition as reported so far. Unsaved text in the dialog has no effect on the
  // rows until it is saved.
  const issues = validateDefinitionDetailed(definition, { audience })
  // Without an id it returns the issues that belong to no question, which are shown below the
  // list.
  const issuesOf = (id?: string) => issues.filter(({ questionId }) => questionId === id).map(({ message }) => message)
  const recommended = RECOMMENDED_QUESTIONS[audience]
  const isFull = questions.length >= SURVEY_LIMITS.questions

  // Starts from the value of this render, so fields that change together have to go into one call.
  // A second call in the same event would undo the first.
  const edit = (change: Partial<SurveyDefinition>) => onChange({ ...value, definition: { ...definition, ...change } })

  // The default title fills in for an empty one only. Texts already written survive switching the
  // question off and on again.
  const switchOverall = (enabled: boolean) =>
    edit({ overall: { ...overall, enabled, title: overall.title || DEFAULT_OVERALL_TITLES[audience] } })

  function openOverall() {
    // `copy` and `before` begin as the same object. The dialog replaces the copy instead of
    // changing it, so `before` remains the starting point for telling whether anything was edited.
    if (onEditScoreText) onEditScoreText()
    else setTask({ kind: 'overall', copy: overall, before: overall })
  }

  function openQuestion(question: SurveyQuestion) {
    if (onEditQuestion) onEditQuestion(question.id)
    else setTask({ kind: 'question', copy: question, before: question })
  }

  function addQuestion(type: QuestionType) {
    // The new question is in no list yet: it lives in the task until it is saved. The ids in use
    // are passed along so that its own can differ from them.
    if (!onEditQuestion) return setTask({ kind: 'question', copy: createSurveyQuestion(type, idsOf(questions)) })
    // The picker has to be closed first, because the callback may navigate and is therefore held
    // back until the sheet is gone.
    setTask(null)
    afterSheetClosed(() => onEditQuestion(NEW_QUESTION, type))
  }

  function move(from: number, to: number) {
    const moved = [...questions]
    // The inner splice runs first, so `to` counts in the list without the moved question. In a, b,
    // c a move from 0 to 1 leaves b, c and puts a at 1, which gives b, a, c. The rows disable
    // their buttons at both ends, which keeps `to` within the list.
    moved.splice(to, 0, ...moved.splice(from, 1))
    edit({ questions: moved })
  }

  return (
    <div data-slot="survey-builder" className="flex flex-col gap-6">
      <LineField
        label={COPY.name}
        maxLength={NAME_MAX_LENGTH}
        value={value.title}
        onChange={(title) => onChange({ ...value, title })}
      />

      <ListGroup>
        <SwitchRow
          title={COPY.overall}
          help={overall.enabled ? COPY.overallOn : COPY.overallOff}
          checked={overall.enabled}
          onCheckedChange={switchOverall}
        />
        {overall.enabled && (
          <ListRow
            asChild
            title={COPY.overallText}
            description={overall.title.trim() || COPY.untitled}
            error={issuesOf(OVERALL_ID)[0]}
          >
            <button type="button" onClick={openOverall} />
          </ListRow>
        )}
      </ListGroup>

      <section className="flex flex-col gap-2">
        <SectionHeader title={COPY.questions} />
        {questions.length > 0 && (
          <ol className="divide-y rounded-card bg-surface px-4 shadow-card">
            {questions.map((question, index) => (
              <SurveyQuestionRow
                key={question.id}
                question={question}
                position={index + 1}
                isLast={index === questions.length - 1}
                issues={issuesOf(question.id)}
                onOpen={() => openQuestion(question)}
                onMove={(places) => move(index, index + places)}
              />
            ))}
          </ol>
        )}
        {questions.length > recommended && (
          <p className="text-caption text-warning">{COPY.tooLong(questions.length, recommended)}</p>
        )}
        <IssueLines messages={issuesOf(undefined)} />
        <Button
          type="button"
          variant="tonal"
          className="mt-1 self-start"
          disabled={isFull}
          onClick={() => setTask({ kind: 'type' })}
        >
          <Plus data-icon="inline-start" />
          {QUESTION_FORM_COPY.add}
        </Button>
        {isFull && <FieldDescription>{COPY.full}</FieldDescription>}
      </section>

      {showPreview && <BuilderPreview definition={definition} context={previewContext} />}

      <BuilderDialog
        task={task}
        onTaskChange={setTask}
        definition={definition}
        onChange={edit}
        audience={audience}
        types={allowedTypes.filter(isQuestionType)}
        onPickType={addQuestion}
      />
    </div>
  )
}
