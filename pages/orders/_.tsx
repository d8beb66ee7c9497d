/*
 * Default-exports the single order page from the orders feature's view folder.
 */
import { OrderPage } from '@/features/orders/view/order-page'

export default OrderPage
