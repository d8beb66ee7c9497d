export { ToolsHubPage as default } from '@/shell/frame/hub/tools-hub-page'
