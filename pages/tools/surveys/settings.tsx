/*
 * Default-exports the survey settings page, kept beside the map links page.
 */
import { SurveySettingsPage } from '@/features/surveys/settings/survey-settings-page'

export default SurveySettingsPage
