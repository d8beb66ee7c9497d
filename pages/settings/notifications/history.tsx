/*
 * Default-exports the notification history page, separate from the notification settings.
 */
import { NotificationHistoryPage } from '@/features/notifications/history/notification-history-page'

export default NotificationHistoryPage
