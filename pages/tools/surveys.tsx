/*
 * Default-exports the surveys page from the feature's list folder.
 */
import { SurveysPage } from '@/features/surveys/list/surveys-page'

export default SurveysPage
