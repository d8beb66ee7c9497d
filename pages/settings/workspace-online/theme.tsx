export { WorkspaceOnlineThemePage as default } from '@/features/public-page/theme/theme-page'
