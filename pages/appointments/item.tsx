/*
 * Default-exports the order item page, which belongs to the orders feature.
 */
import { OrderItemPage } from '@/features/orders/items/order-item-page'

export default OrderItemPage
