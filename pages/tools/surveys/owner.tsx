/*
 * Default-exports the owner survey page, which has its own folder.
 */
import { OwnerSurveyPage } from '@/features/surveys/owner/owner-survey-page'

export default OwnerSurveyPage
