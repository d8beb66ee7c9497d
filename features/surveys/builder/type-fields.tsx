/*
 * Renders the part of the question form that depends on the question's type, and the choice of
 * which yes/no answer counts as good. The blocks are tested one by one and can add up: a rating
 * matrix gets both captions and rows. Nothing is stored here; each block passes `edit` an object
 * with just the part that it changes.
 */
import { ChoiceGroup, ChoiceTile } from '@/kit/forms/choice-group'
import { LabelledField } from '@/kit/forms/labelled-field'
import { SectionHeader } from '@/kit/lists/section-header'
import { hasChoices, type QuestionType, SURVEY_LIMITS } from '../model/survey-definition'
import { faNumber } from '../model/survey-numbers'
import { NumberTextInput } from '../questionnaire/number-text-input'
import { QUESTION_FORM_COPY as COPY } from './builder-copy'
import { ItemListEditor } from './item-list-editor'
import type { QuestionPartProps } from './question-options'
import { CaptionFields, type CaptionNames, LineField, scaleCaptionNames } from './text-fields'

const UNIT_MAX_LENGTH = 20

/**
 * A type without an entry, such as text, gets no caption fields. The order within a list is the
 * order on screen: scales ask for the low end first, while a yes/no question starts with `high`,
 * its first answer. `GoodAnswerField` relies on the same pairing of yes with `high` and no with
 * `low`.
 */
const CAPTION_NAMES: Partial<Record<QuestionType, CaptionNames>> = {
  rating: scaleCaptionNames(1, 5),
  rating_matrix: scaleCaptionNames(1, 5),
  nps: scaleCaptionNames(0, 10),
  boolean: [
    ['high', COPY.firstAnswer],
    ['low', COPY.secondAnswer],
  ],
}

/** The fields that only some types of question have. */
export function TypeFields({ question, edit }: QuestionPartProps) {
  const { type } = question
  const captionNames = CAPTION_NAMES[type]

  // Emptied texts are handed on as `undefined`: captions { low: '', high: '' } become no labels at
  // all, but { low: '', high: 'Good' } is kept with its blank, and an empty unit is dropped as
  // well. Rows are rebuilt from `id` and `label` alone, so other properties that the list editor
  // may put on an item stay out of the question.
  return (
    <>
      {captionNames && (
        <CaptionFields
          names={captionNames}
          labels={question.labels}
          onChange={(labels) => edit({ labels: labels.low || labels.high ? labels : undefined })}
        />
      )}
      {type === 'rating_matrix' && (
        <ItemListEditor
          kind="rows"
          items={question.rows}
          onChange={(rows) => edit({ rows: rows.map(({ id, label }) => ({ id, label })) })}
        />
      )}
      {hasChoices(type) && (
        <ItemListEditor
          kind="choices"
          items={question.choices}
          withPoints={question.scored}
          onChange={(choices) => edit({ choices })}
        />
      )}
      {type === 'number' && (
        <>
          <div className="grid grid-cols-2 gap-3">
            {(['min', 'max'] as const).map((bound) => (
              <LabelledField key={bound} label={COPY[bound]}>
                {(link) => (
                  <NumberTextInput
                    {...link}
                    allowDecimal
                    allowNegative
                    className="text-end"
                    value={question[bound]}
                    onChange={(number) => edit({ [bound]: number })}
                  />
                )}
              </LabelledField>
            ))}
          </div>
          <LineField
            label={COPY.unit}
            maxLength={UNIT_MAX_LENGTH}
            value={question.unit}
            onChange={(unit) => edit({ unit: unit || undefined })}
          />
        </>
      )}
      {type === 'text' && (
        <LabelledField label={COPY.maxLength}>
          {(link) => (
            <NumberTextInput
              {...link}
              placeholder={faNumber(SURVEY_LIMITS.defaultMaxLength)}
              className="text-end"
              value={question.maxLength}
              onChange={(maxLength) => edit({ maxLength })}
            />
          )}
        </LabelledField>
      )}
    </>
  )
}

/**
 * Without a stored `good`, yes is shown as selected, though nothing is written until the owner
 * picks a tile. Captions are trimmed and joined with `||` rather than `??`, because a caption of
 * only spaces trims to '' and must still fall back to the default name.
 */
export function GoodAnswerField({ question: { labels, good = 'yes' }, edit }: QuestionPartProps) {
  return (
    <div className="flex flex-col gap-2">
      <SectionHeader title={COPY.goodAnswer} />
      <ChoiceGroup
        layout="grid"
        aria-label={COPY.goodAnswer}
        value={good}
        onValueChange={(answer: typeof good) => edit({ good: answer })}
      >
        <ChoiceTile value="yes" label={labels?.high?.trim() || COPY.firstAnswer} />
        <ChoiceTile value="no" label={labels?.low?.trim() || COPY.secondAnswer} />
      </ChoiceGroup>
    </div>
  )
}
