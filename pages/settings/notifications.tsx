/*
 * Default-exports the notification settings page from the notifications feature.
 */
import { NotificationSettingsPage } from '@/features/notifications/settings/notification-settings-page'

export default NotificationSettingsPage
