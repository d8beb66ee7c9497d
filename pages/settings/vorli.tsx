export { VorliSettingsPage as default } from '@/features/assistant/settings/vorli-settings-page'
