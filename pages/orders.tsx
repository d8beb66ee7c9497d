/*
 * Default-exports the orders page; the list itself lives in the orders feature.
 */
import { OrdersPage } from '@/features/orders/list/orders-page'

export default OrdersPage
