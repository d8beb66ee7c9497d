/*
 * Default-exports the map links page, part of the survey settings folder.
 */
import { MapLinksPage } from '@/features/surveys/settings/map-links-page'

export default MapLinksPage
