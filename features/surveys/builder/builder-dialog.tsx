/*
 * Shows one sheet whose contents follow the current task: picking a type, editing a question or
 * editing the overall question's texts. The parent owns the task, so an edit goes up as a new task
 * with a changed copy and comes back down as a prop. The definition stays as it was until a save
 * or a delete calls `finish`, which reports the new definition and then clears the task. Closing
 * the sheet clears the task alone, which drops the copy.
 */
import { type ComponentProps, useRef } from 'react'
import { sameJson } from '@/core/same-json'
import { useHeldWhileClosed } from '@/kit/overlays/use-held-while-closed'
import { RuleSheet, RuleSheetActions } from '@/shell/base/sheets/rule-sheet'
import type {
  QuestionType,
  SurveyAudience,
  SurveyDefinition,
  SurveyOverall,
  SurveyQuestion,
} from '../model/survey-definition'
import { SURVEY_ISSUE_COPY } from '../model/survey-validation'
import { BUILDER_COPY, QUESTION_FORM_COPY } from './builder-copy'
import { submitShowingIssues } from './issue-lines'
import { issuesOfQuestion, tidyQuestion, withoutQuestion, withQuestion } from './question-edits'
import { QUESTION_TYPE_LABELS } from './question-type-labels'
import { SurveyQuestionForm } from './survey-question-form'
import { CaptionFields, QuestionTitleField, scaleCaptionNames } from './text-fields'
import { TypePicker } from './type-picker'

/** A new question has no `before`. */
type QuestionTask = { kind: 'question'; copy: SurveyQuestion; before?: SurveyQuestion; isRefused?: boolean }
/**
 * Here `before` is required, because the overall question is part of the definition even while it
 * is switched off.
 */
type OverallTask = { kind: 'overall'; copy: SurveyOverall; before: SurveyOverall }
export type BuilderTask = { kind: 'type' } | QuestionTask | OverallTask

/**
 * What differs from task to task. The omitted props are the same for all of them and are set once,
 * where the sheet is rendered.
 */
type Sheet = Omit<ComponentProps<typeof RuleSheet>, 'open' | 'saving' | 'onClose'>

interface BuilderDialogProps {
  /** Null while the dialog is closed. */
  task: BuilderTask | null
  onTaskChange: (task: BuilderTask | null) => void
  definition: SurveyDefinition
  onChange: (definition: SurveyDefinition) => void
  audience: SurveyAudience
  types: QuestionType[]
  onPickType: (type: QuestionType) => void
}

/** One sheet for all of the builder's tasks, so that picking a type turns into editing without closing. */
export function BuilderDialog({
  task,
  onTaskChange,
  definition,
  onChange,
  audience,
  types,
  onPickType,
}: BuilderDialogProps) {
  const open = task !== null
  // `open` follows the live task, but the contents follow the held one. With a plain null
  // `sheetOf` would fall through to the type picker, which would then flash up while an edited
  // question slides away.
  const shown = useHeldWhileClosed(open, task)
  const form = useRef<HTMLDivElement>(null)

  // What is tapped while the sheet slides away does nothing.
  const update = (next: BuilderTask) => open && onTaskChange(next)
  function finish(changed: SurveyDefinition) {
    if (!open) return
    onChange(changed)
    onTaskChange(null)
  }

  function questionSheet(editing: QuestionTask): Sheet {
    const { copy, before, isRefused } = editing
    // Worked out on every render, also before a save was refused. After a refusal the lines
    // therefore shrink as the copy is mended, without another press on save.
    const issues = issuesOfQuestion(definition, copy, audience)
    function save() {
      // The refusal is kept in the task itself. Later edits spread `editing`, so they carry it
      // along, and a new task starts without it.
      if (issues.length > 0) submitShowingIssues(form.current, () => update({ ...editing, isRefused: true }))
      else finish(withQuestion(definition, tidyQuestion(copy)))
    }
    return {
      title: before ? BUILDER_COPY.editQuestion : BUILDER_COPY.newQuestion,
      description: QUESTION_TYPE_LABELS[copy.type],
      dirty: !sameJson(copy, before),
      children: (
        <div ref={form}>
          <SurveyQuestionForm
            question={copy}
            onChange={(question) => update({ ...editing, copy: question })}
            onDelete={before && (() => finish(withoutQuestion(definition, before.id)))}
            audience={audience}
            overallEnabled={definition.overall.enabled}
            errors={isRefused ? issues : []}
          />
        </div>
      ),
      footer: (
        <RuleSheetActions
          saving={false}
          label={before ? QUESTION_FORM_COPY.save : QUESTION_FORM_COPY.add}
          onSave={save}
        />
      ),
    }
  }

  function overallSheet(editing: OverallTask): Sheet {
    const { copy, before } = editing
    // The trimmed title decides whether saving is possible and is what gets stored, while the
    // field keeps the raw text, so that a space typed between two words is not eaten. A title of
    // spaces alone becomes '' here: the error shows and the button is disabled.
    const title = copy.title.trim()
    const edit = (change: Partial<SurveyOverall>) => update({ ...editing, copy: { ...copy, ...change } })
    return {
      title: BUILDER_COPY.overall,
      dirty: !sameJson(copy, before),
      children: (
        <>
          <QuestionTitleField
            error={title ? undefined : SURVEY_ISSUE_COPY.overallBlank}
            value={copy.title}
            onChange={(text) => edit({ title: text })}
          />
          <CaptionFields names={scaleCaptionNames(1, 5)} labels={copy.labels} onChange={(labels) => edit({ labels })} />
        </>
      ),
      footer: (
        <RuleSheetActions
          saving={false}
          disabled={!title}
          label={BUILDER_COPY.saveOverall}
          onSave={() => finish({ ...definition, overall: { ...copy, title } })}
        />
      ),
    }
  }

  // Both a null task and the 'type' task end at the picker. It has no footer, since the pick
  // itself is the action: the parent answers it with the next task.
  function sheetOf(current: BuilderTask | null): Sheet {
    if (current?.kind === 'question') return questionSheet(current)
    if (current?.kind === 'overall') return overallSheet(current)
    return {
      title: BUILDER_COPY.pickType,
      children: <TypePicker types={types} onPick={(type) => open && onPickType(type)} />,
    }
  }

  return <RuleSheet open={open} saving={false} onClose={() => onTaskChange(null)} {...sheetOf(shown)} />
}
