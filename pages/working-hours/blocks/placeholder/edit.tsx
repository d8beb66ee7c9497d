/*
 * Default-exports the block route screen, part of the working hours feature.
 */
import { BlockRouteScreen } from '@/features/working-hours/blocks/block-route-page'

export default BlockRouteScreen
