/*
 * Default-exports the survey preview, kept in the builder's edit folder.
 */
import { SurveyPreviewPage } from '@/features/surveys/edit/survey-preview-page'

export default SurveyPreviewPage
