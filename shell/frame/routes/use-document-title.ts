import { useEffect } from 'react'
import { isPage, usePath } from '@/core/router/route-context'
import { documentTitleOf } from './page-title'
import { PANEL_TITLE } from './panel-title'

/** Names the browser's tab after the page on screen. */
export function useDocumentTitle() {
  const path = usePath()
  useEffect(() => {
    document.title = documentTitleOf(path, isPage)
    return () => {
      document.title = PANEL_TITLE
    }
  }, [path])
}
