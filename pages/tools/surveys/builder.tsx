/*
 * Default-exports the survey builder from the feature's edit folder.
 */
import { SurveyBuilderPage } from '@/features/surveys/edit/survey-builder-page'

export default SurveyBuilderPage
