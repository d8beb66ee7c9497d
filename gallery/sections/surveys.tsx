/*
 * Keeps one sample survey in state and hands it to the builder, which sends edits back through
 * `onChange`.
 */
import { useState } from 'react'
import type { SurveyValue } from '@/features/surveys/model/survey-definition'
import { SurveyBuilder } from '@/kit/index'
import { Sample } from '../sample'

/**
 * `{workspace}` and `{staff}` are literal text: quoted strings interpolate nothing, so the braces
 * reach the builder unchanged.
 */
const SURVEY: SurveyValue = {
  title: 'بعد از نوبت',
  definition: {
    overall: { enabled: true, title: 'از {workspace} چقدر راضی بودید؟', labels: { low: 'اصلاً', high: 'خیلی زیاد' } },
    questions: [
      { id: 'q_manner', type: 'rating', title: 'برخورد {staff} چطور بود؟', scored: true, allowNa: true },
      { id: 'q_why', type: 'text', title: 'چه چیزی بهتر شود؟', visibleIf: { q: 'q_overall', op: 'lte', value: 3 } },
    ],
  },
}

export default function SurveySamples() {
  // `SURVEY` is just the starting value; mounting the component again starts from it.
  const [survey, setSurvey] = useState(SURVEY)
  return (
    <Sample title="ساخت نظرسنجی" className="block max-w-2xl">
      <SurveyBuilder value={survey} onChange={setSurvey} audience="customer" />
    </Sample>
  )
}
