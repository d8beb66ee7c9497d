import { liesUnder } from '@/core/router/resolve-page'

/** The conversation pages, which draw their own header and need no side panel. The knowledge base is an ordinary page. */
export function isAssistantPage(path: string | null | undefined): boolean {
  return !!path && liesUnder(path, '/assistant') && !path.startsWith('/assistant/knowledge')
}
