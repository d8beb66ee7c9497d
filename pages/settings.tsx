export { SettingsIndexPage as default } from '@/shell/frame/hub/settings-index-page'
