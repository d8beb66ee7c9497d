import type { ReactNode } from 'react'
import { useDocumentTitle } from './use-document-title'

/** Names the browser's tab for a page that has no layout to do it. */
export function TitledSection({ children }: { children: ReactNode }) {
  useDocumentTitle()
  return children
}
