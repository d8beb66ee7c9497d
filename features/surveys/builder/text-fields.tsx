/*
 * Text inputs of the question form, kept free of state: the text comes in as `value` and goes out
 * through `onChange` as a plain string on each change. Every input sits in a labelled field whose
 * callback supplies the props that are spread onto it. The pair of captions is made of single-line
 * fields, one for each entry of a `CaptionNames` list.
 */
import { Input } from '@/kit/forms/input'
import { LabelledField } from '@/kit/forms/labelled-field'
import { Textarea } from '@/kit/forms/textarea'
import { SURVEY_LIMITS, type SurveyLabels } from '../model/survey-definition'
import { QUESTION_FORM_COPY } from './builder-copy'

const CAPTION_MAX_LENGTH = 40

interface TextFieldProps {
  value?: string
  onChange: (text: string) => void
}

/**
 * The default '' keeps the input controlled while nothing is stored. With `undefined`, React would
 * treat it as uncontrolled until the first text came in.
 */
export function LineField({
  label,
  maxLength,
  value = '',
  onChange,
}: TextFieldProps & { label: string; maxLength: number }) {
  return (
    <LabelledField label={label}>
      {(link) => (
        <Input
          {...link}
          autoComplete="off"
          maxLength={maxLength}
          value={value}
          onChange={({ target }) => onChange(target.value)}
        />
      )}
    </LabelledField>
  )
}

export function QuestionTitleField({ value, onChange, ...notes }: TextFieldProps & { help?: string; error?: string }) {
  return (
    <LabelledField label={QUESTION_FORM_COPY.title} {...notes}>
      {(link) => (
        <Textarea
          {...link}
          className="min-h-20"
          maxLength={SURVEY_LIMITS.title}
          value={value}
          onChange={({ target }) => onChange(target.value)}
        />
      )}
    </LabelledField>
  )
}

/** The two captions in the order in which they are asked for, each with its field's label. */
export type CaptionNames = [end: keyof SurveyLabels, label: string][]

export const scaleCaptionNames = (from: number, to: number): CaptionNames => [
  ['low', QUESTION_FORM_COPY.meaningOf(from)],
  ['high', QUESTION_FORM_COPY.meaningOf(to)],
]

interface CaptionFieldsProps {
  names: CaptionNames
  labels?: SurveyLabels
  onChange: (labels: SurveyLabels) => void
}

/**
 * Each change reports both captions: with high 'Good' stored, typing 'Bad' under low reports {
 * low: 'Bad', high: 'Good' }. An emptied caption is reported as '', so the caller decides when to
 * drop it.
 */
export function CaptionFields({ names, labels, onChange }: CaptionFieldsProps) {
  return (
    <div className="grid gap-x-3 gap-y-5 md:grid-cols-2">
      {names.map(([end, label]) => (
        <LineField
          key={end}
          label={label}
          maxLength={CAPTION_MAX_LENGTH}
          value={labels?.[end]}
          onChange={(text) => onChange({ ...labels, [end]: text })}
        />
      ))}
    </div>
  )
}
