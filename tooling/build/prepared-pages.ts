import { readdirSync } from 'node:fs'
import { ONE_PAGE_ENTRIES, pageOfFile } from '@/shell/frame/routes/page-table'

/** Every path that has a document of its own, with the source file that draws it. */
export function preparedPages(): Map<string, string> {
  const pages = new Map<string, string>()
  for (const file of readdirSync('pages', { recursive: true, encoding: 'utf8' })) {
    const path = file.replaceAll('\\', '/')
    if (path.endsWith('.tsx')) pages.set(pageOfFile(path), `pages/${path}`)
  }
  for (const [page, entry] of Object.entries(ONE_PAGE_ENTRIES)) {
    const source = pages.get(entry)
    if (source) pages.set(page, source)
  }
  return pages
}
