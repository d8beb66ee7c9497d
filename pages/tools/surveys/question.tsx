/*
 * Default-exports the single question page, kept in the builder's edit folder.
 */
import { SurveyQuestionPage } from '@/features/surveys/edit/survey-question-page'

export default SurveyQuestionPage
