export { AssistantPage as default } from '@/features/assistant/page/assistant-page'
