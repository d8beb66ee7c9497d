export { KnowledgePage as default } from '@/features/assistant/knowledge/knowledge-page'
