import { type SettingsTarget, VorlaApp } from '../native-plugins'

/** Not every phone has each of these screens; then nothing happens. */
export const openPhoneSettings = (target: SettingsTarget) => VorlaApp.openSettings({ target }).catch(() => {})
