import { type ComponentType, Fragment, type ReactNode } from 'react'
import type { PageSource } from '@/core/router/page-router'
import { type LayoutName, layoutOf, ONE_PAGE_ENTRIES, pageOfFile } from './page-table'
import { UNBUILT_PAGES } from './unbuilt-pages'

type Layout = ComponentType<{ children: ReactNode }>

export interface PageCode {
  Layout: Layout
  /** A feature's own frame inside the layout. It stays mounted between the page modules that export the same one. */
  Section: Layout
  Page: ComponentType
  /** Set for a page that stays mounted across its addresses. */
  entry?: string
}

interface PageModule {
  default: ComponentType
  Section?: Layout
}

const PAGE_MODULES = new Map(
  Object.entries(import.meta.glob<PageModule>('/pages/**/*.tsx')).map(([file, load]) => [
    pageOfFile(file.slice('/pages/'.length)),
    load,
  ]),
)

const LAYOUTS: Record<LayoutName, () => Promise<Layout>> = {
  none: () => Promise.resolve(Fragment),
  dashboard: () => import('../layouts/dashboard-layout').then((layout) => layout.DashboardLayout),
  flow: () => import('../layouts/flow-layout').then((layout) => layout.FlowLayout),
  'order-completion': () => import('../layouts/order-completion-layout').then((layout) => layout.OrderCompletionLayout),
  display: () => import('../layouts/display-layout').then((layout) => layout.DisplayLayout),
}

const loadUnbuilt = () => import('./unbuilt-screen').then((screen): PageModule => ({ default: screen.UnbuiltScreen }))
const loadNotFound = () =>
  import('./not-found-screen').then((screen): PageModule => ({ default: screen.NotFoundScreen }))

export const pageSource: PageSource<PageCode> = {
  isPage: (path) => PAGE_MODULES.has(ONE_PAGE_ENTRIES[path] ?? path) || UNBUILT_PAGES.includes(path),

  async load(page) {
    const entry = page ? ONE_PAGE_ENTRIES[page] : undefined
    const loadPage = page ? (PAGE_MODULES.get(entry ?? page) ?? loadUnbuilt) : loadNotFound
    const loadLayout = LAYOUTS[page ? layoutOf(page) : 'none']
    const [Layout, { default: Page, Section = Fragment }] = await Promise.all([loadLayout(), loadPage()])
    return { Layout, Section, Page, entry }
  },
}
