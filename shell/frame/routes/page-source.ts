import { type ComponentType, Fragment, type ReactNode } from 'react'
import type { PageSource } from '@/core/router/page-router'
import { type LayoutName, layoutOf, ONE_PAGE_ENTRIES, pageOfFile } from './page-table'
import { UNBUILT_PAGES } from './unbuilt-pages'

type Layout = ComponentType<{ children: ReactNode }>

export interface PageCode {
  Layout: Layout
  /** A feature's own frame inside the layout, shared by some of its pages. */
  Section: Layout
  Page: ComponentType
  /** Set for a page that stays mounted across its addresses. */
  entry?: string
}

const PAGE_MODULES = new Map(
  Object.entries(import.meta.glob<ComponentType>('/pages/**/*.tsx', { import: 'default' })).map(([file, load]) => [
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

const loadCustomersLayout = () =>
  import('@/features/customers/customers-layout').then((layout) => layout.CustomersLayout)

const SECTIONS: Record<string, () => Promise<Layout>> = {
  '/customers': loadCustomersLayout,
  '/customers/_': loadCustomersLayout,
}

const loadUnbuilt = () => import('./unbuilt-screen').then((screen) => screen.UnbuiltScreen)
const loadNotFound = () => import('./not-found-screen').then((screen) => screen.NotFoundScreen)

export const pageSource: PageSource<PageCode> = {
  isPage: (path) => PAGE_MODULES.has(ONE_PAGE_ENTRIES[path] ?? path) || UNBUILT_PAGES.includes(path),

  async load(page) {
    const entry = page ? ONE_PAGE_ENTRIES[page] : undefined
    const loadPage = page ? (PAGE_MODULES.get(entry ?? page) ?? loadUnbuilt) : loadNotFound
    const loadLayout = LAYOUTS[page ? layoutOf(page) : 'none']
    const loadSection = SECTIONS[page ?? ''] ?? LAYOUTS.none
    const [Layout, Section, Page] = await Promise.all([loadLayout(), loadSection(), loadPage()])
    return { Layout, Section, Page, entry }
  },
}
