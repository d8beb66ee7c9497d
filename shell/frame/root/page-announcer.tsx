import { useEffect, useState } from 'react'
import { createPortal } from 'react-dom'
import { usePath } from '@/core/router/route-context'

/** Names the page that was opened to a screen reader, which hears of new documents only. */
export function PageAnnouncer() {
  const path = usePath()
  const [opened, setOpened] = useState({ path, title: '' })

  // Drawn after the page, whose own effect has named the document by then.
  useEffect(() => setOpened((last) => (last.path === path ? last : { path, title: document.title })), [path])

  // Outside the app's root, which an open sheet hides from screen readers.
  return createPortal(
    <p data-slot="page-announcer" aria-live="polite" className="sr-only">
      {opened.title}
    </p>,
    document.body,
  )
}
