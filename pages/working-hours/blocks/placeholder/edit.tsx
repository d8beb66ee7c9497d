import { BlockRouteScreen } from '@/features/working-hours/blocks/block-route-screen'

export default BlockRouteScreen
