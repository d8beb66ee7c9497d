/*
 * Default-exports the order completion page, which has its own feature folder.
 */
import { OrderCompletionPage } from '@/features/orders/completion/order-completion-page'

export default OrderCompletionPage
