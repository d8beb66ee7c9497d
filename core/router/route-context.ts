import { createContext, useContext, useMemo, useSyncExternalStore } from 'react'
import { back, currentPlace, onPlaceChange, type Place, push, replace } from './history'
import { pathOf, type RouteParams, resolvePage } from './resolve-page'

/** The place on screen. It follows the history once the new page's code is there. */
export const ShownPlaceContext = createContext<Place | null>(null)

let pages: { isPage(path: string): boolean; prefetch(address: string): void } | undefined

export function connectPages(connected: NonNullable<typeof pages>) {
  pages = connected
}

const router = {
  push,
  replace,
  back,
  /** Fetches the code of the page at an address ahead of the visit. */
  prefetch: (address: string) => pages?.prefetch(address),
}

export type Router = typeof router

export const isPage = (path: string) => pages?.isPage(path) ?? false

/** Whether a page is about one record, which no other business has. */
export function isAboutRecord(address: string): boolean {
  const params = resolvePage(pathOf(address), isPage)?.params ?? {}
  const { searchParams } = new URL(address, 'http://panel')
  return Object.keys(params).length > 0 || ['id', 'order', 'survey'].some((name) => searchParams.has(name))
}

export const useRouter = (): Router => router

const neverChanges = () => () => {}

/** Outside the page router (a component drawn on its own) the history itself is followed. */
export function usePlace(): Place {
  const shown = useContext(ShownPlaceContext)
  return useSyncExternalStore(shown ? neverChanges : onPlaceChange, () => shown ?? currentPlace())
}

/** The path on screen, without query and trailing slash. */
export const usePath = () => pathOf(usePlace().address)

export function useQuery(): URLSearchParams {
  const { search } = new URL(usePlace().address, 'http://panel')
  return useMemo(() => new URLSearchParams(search), [search])
}

/** The ids of a record page, read from the real address whichever placeholder page serves it. */
export function useRouteParams<Params extends RouteParams = RouteParams>(): Params {
  const path = usePath()
  return useMemo(() => {
    const isPage = pages?.isPage ?? ((page: string) => page !== path)
    return (resolvePage(path, isPage)?.params ?? {}) as Params
  }, [path])
}
