import { OrderItemPage } from '@/features/orders/item-editor/order-item-page'

export default OrderItemPage
