/*
 * Default-exports the settle page, which belongs to the orders feature.
 */
import { SettlePage } from '@/features/orders/settle-list/settle-page'

export default SettlePage
