import type { AriaAttributes } from 'react'
import type { SurveyAnswer } from '../model/survey-answers'
import type { SurveyQuestion } from '../model/survey-definition'

/** What ties an input to its question's title, help and error. */
export interface AnswerControlProps
  extends Pick<AriaAttributes, 'aria-label' | 'aria-labelledby' | 'aria-describedby' | 'aria-invalid'> {
  disabled?: boolean
}

export interface AnswerInputProps extends AnswerControlProps {
  question: SurveyQuestion
  value?: SurveyAnswer
  /** Receives nothing when the input was cleared. */
  onChange: (value?: SurveyAnswer) => void
}
