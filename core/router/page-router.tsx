import { type ReactNode, startTransition, useEffect, useLayoutEffect, useState } from 'react'
import { tabStore } from '../local-store'
import { reloadUnasked } from '../unsaved-input'
import { currentPlace, onPlaceChange, type Place } from './history'
import { resolvePage } from './resolve-page'
import { connectPages, ShownPlaceContext } from './route-context'
import { scrollToPlace } from './scroll-memory'

const RELOADED_KEY = 'vorla:reloaded-for'

export interface PageSource<Code> {
  isPage(path: string): boolean
  /** Fetches what is needed to draw a prepared page; null stands for an address that no page serves. */
  load(page: string | null): Promise<Code>
}

type Route<Code> = { place: Place; code: Code } | { place: Place; failure: unknown }

/** Code goes missing after a new release or with the network; one reload mends the first, a second never helps. */
function reloadOnce({ address }: Place) {
  if (tabStore.get(RELOADED_KEY) === address) return false
  tabStore.set(RELOADED_KEY, address)
  // Without storage the next document could not know of this reload, and would reload for ever.
  if (tabStore.get(RELOADED_KEY) !== address) return false
  // The address has moved on already. Told to stay, the browser would keep the old page under the new address.
  reloadUnasked()
  return true
}

/** Resolves with the router once the code of the first page is there, so that its first drawing is whole. */
export async function createPageRouter<Code>({ isPage, load }: PageSource<Code>) {
  const loaded = new Map<string | null, Code>()

  async function codeAt(address: string) {
    const page = resolvePage(address, isPage)?.page ?? null
    const code = loaded.get(page) ?? (await load(page))
    loaded.set(page, code)
    return code
  }

  async function open(place: Place): Promise<Route<Code>> {
    try {
      const code = await codeAt(place.address)
      tabStore.set(RELOADED_KEY, null)
      return { place, code }
    } catch (failure) {
      return place === currentPlace() && reloadOnce(place) ? new Promise(() => {}) : { place, failure }
    }
  }

  connectPages({ isPage, prefetch: (address) => void (address.startsWith('/') && codeAt(address).catch(() => {})) })
  let newest = await open(currentPlace())

  return function PageRouter({ children }: { children: (code: Code) => ReactNode }) {
    const [route, setRoute] = useState(newest)

    useEffect(() => {
      async function follow(place: Place) {
        const next = await open(place)
        if (place !== currentPlace()) return
        newest = next
        startTransition(() => setRoute(next))
      }
      // A page may redirect in its first effect, which runs before this one.
      if (newest.place !== currentPlace()) follow(currentPlace())
      return onPlaceChange(follow)
    }, [])

    useLayoutEffect(() => scrollToPlace(route.place), [route.place])

    if ('failure' in route) {
      // A browser never fetches a failed module again, so only a fresh document can try once more.
      throw Object.assign(new Error('The code of the page did not load', { cause: route.failure }), {
        name: 'PageLoadError',
      })
    }
    return <ShownPlaceContext value={route.place}>{children(route.code)}</ShownPlaceContext>
  }
}
