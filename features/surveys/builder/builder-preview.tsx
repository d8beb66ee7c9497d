/*
 * Renders the survey as a form to be answered on the spot and shows the score of those answers.
 * The answers live in this component's own state and are not reported to the parent. The
 * definition arrives anew with each change in the builder, so the score follows edits to the
 * questions as well as to the answers.
 */
import { useState } from 'react'
import { Button } from '@/kit/actions/button'
import { SectionHeader } from '@/kit/lists/section-header'
import type { SurveyAnswers } from '../model/survey-answers'
import type { SurveyDefinition } from '../model/survey-definition'
import { formatScoreX100Fa } from '../model/survey-numbers'
import { scoreResponse } from '../model/survey-score'
import { fillSurveyDefinition, type SurveyTextContext } from '../model/survey-text'
import { SurveyRenderer } from '../questionnaire/survey-renderer'
import { BUILDER_COPY } from './builder-copy'

/** The survey to try out, with the score that the trial answers would get. */
export function BuilderPreview({ definition, context }: { definition: SurveyDefinition; context?: SurveyTextContext }) {
  const [answers, setAnswers] = useState<SurveyAnswers>({})
  // This return has to stay below the state hook, because hooks must run in the same order on
  // every render.
  if (!definition.overall.enabled && definition.questions.length === 0) return null

  // A null headline leaves the paragraph below empty but in the page. Screen readers announce
  // changes inside a live region that is already there, so it must not be added together with its
  // text.
  const { headlineX100 } = scoreResponse(definition, answers)
  const clear = Object.keys(answers).length > 0 && (
    <Button type="button" variant="text" size="xs" onClick={() => setAnswers({})}>
      {BUILDER_COPY.clearAnswers}
    </Button>
  )

  return (
    <section className="flex flex-col gap-3">
      <SectionHeader size="lg" title={BUILDER_COPY.preview} action={clear} />
      <SurveyRenderer
        mode="list"
        showFinish={false}
        definition={fillSurveyDefinition(definition, context)}
        answers={answers}
        onChange={setAnswers}
      />
      <p aria-live="polite" className="font-medium text-body">
        {headlineX100 !== null && BUILDER_COPY.previewScore(formatScoreX100Fa(headlineX100))}
      </p>
    </section>
  )
}
