/*
 * Default-exports the survey report page from the surveys feature.
 */
import { SurveyReportPage } from '@/features/surveys/report/survey-report-page'

export default SurveyReportPage
