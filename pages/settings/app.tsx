/*
 * Default-exports the app settings page; the desktop settings address redirects here.
 */
import { AppSettingsPage } from '@/device/settings/app-settings-page'

export default AppSettingsPage
