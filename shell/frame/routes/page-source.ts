import { type ComponentType, Fragment, type ReactNode } from 'react'
import type { PageSource } from '@/core/router/page-router'
import type { PageModule } from './page-modules'
import { type LayoutName, layoutOf, ONE_PAGE_ENTRIES, pageOfFile } from './page-table'

type Layout = ComponentType<{ children: ReactNode }>

export interface PageCode {
  Layout: Layout
  /** A feature's own frame inside the layout. It stays mounted between the page modules that export the same one. */
  Section: Layout
  Page: ComponentType
  /** Set for a page that stays mounted across its addresses. */
  entry?: string
}

const PAGE_FILES = new Map(
  Object.keys(import.meta.glob('/pages/**/*.tsx')).map((file) => [pageOfFile(file.slice('/pages/'.length)), file]),
)

const LAYOUTS: Record<LayoutName, () => Promise<Layout>> = {
  none: () => Promise.resolve(Fragment),
  dashboard: () => import('../layouts/dashboard-layout').then((layout) => layout.DashboardLayout),
  flow: () => import('../layouts/flow-layout').then((layout) => layout.FlowLayout),
  'order-completion': () => import('../layouts/order-completion-layout').then((layout) => layout.OrderCompletionLayout),
  display: () => import('../layouts/display-layout').then((layout) => layout.DisplayLayout),
}

const loadNotFound = () =>
  import('./not-found-screen').then((screen): PageModule => ({ default: screen.NotFoundScreen }))

async function loadPage(page: string): Promise<PageModule> {
  // The sign-in page does without the table of all pages.
  if (page === '/login') return import('../sign-in/login-page').then((code) => ({ default: code.LoginPage }))
  // So does any page that is opened by its own document, which names its code.
  const own = document.querySelector<HTMLLinkElement>(`link[data-page="${page}"]`)
  if (own) return import(/* @vite-ignore */ own.href)
  const { PAGE_MODULES } = await import('./page-modules')
  return (PAGE_MODULES[PAGE_FILES.get(page) ?? ''] ?? loadNotFound)()
}

export const pageSource: PageSource<PageCode> = {
  isPage: (path) => PAGE_FILES.has(ONE_PAGE_ENTRIES[path] ?? path),

  async load(page) {
    const entry = page ? ONE_PAGE_ENTRIES[page] : undefined
    const code = page ? loadPage(entry ?? page) : loadNotFound()
    const loadLayout = LAYOUTS[page ? layoutOf(page) : 'none']
    const [Layout, { default: Page, Section = Fragment }] = await Promise.all([loadLayout(), code])
    return { Layout, Section, Page, entry }
  },
}
