/*
 * Default-exports the new block page, part of the working hours feature.
 */
import { NewBlockPage } from '@/features/working-hours/blocks/new-block-page'

export default NewBlockPage
