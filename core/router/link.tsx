/*
 * Draws a real anchor and turns plain clicks on it into router navigation. The caller's handler
 * runs first, then panelAddressOfClick decides: null leaves the click to the browser, while an
 * address cancels the browser's own navigation and goes to push or replace. Pointing at or
 * touching the link already fetches the code of its page.
 */
import type { ComponentProps, MouseEvent } from 'react'
import { safePanelPath } from '../safe-panel-path'
import { useRouter } from './route-context'

export interface LinkProps extends Omit<ComponentProps<'a'>, 'href'> {
  href: string
  replace?: boolean
  scroll?: boolean
}

type Click = Pick<MouseEvent, 'button' | 'metaKey' | 'ctrlKey' | 'shiftKey' | 'altKey' | 'defaultPrevented'>

/** The address that a click on a link opens in this tab of the panel; null when the browser should handle it. */
export function panelAddressOfClick(click: Click, link: HTMLAnchorElement): string | null {
  const modified = click.button !== 0 || click.metaKey || click.ctrlKey || click.shiftKey || click.altKey
  const elsewhere = (link.target !== '' && link.target !== '_self') || link.hasAttribute('download')
  if (click.defaultPrevented || modified || elsewhere) return null
  const href = link.getAttribute('href')
  // A bare query is put behind the current path, so "?tab=1" on "/orders" becomes "/orders?tab=1";
  // safePanelPath answers null to what does not begin with "/".
  return safePanelPath(href?.startsWith('?') ? window.location.pathname + href : href)
}

export function Link({ href, replace, scroll, onClick, onPointerEnter, onTouchStart, ...props }: LinkProps) {
  const router = useRouter()
  return (
    <a
      href={href}
      data-replace={replace || undefined}
      onPointerEnter={(event) => {
        onPointerEnter?.(event)
        router.prefetch(href)
      }}
      onTouchStart={(event) => {
        onTouchStart?.(event)
        router.prefetch(href)
      }}
      onClick={(event) => {
        // Runs before the decision, so that a caller's preventDefault is seen there and keeps the
        // router out.
        onClick?.(event)
        const address = panelAddressOfClick(event, event.currentTarget)
        if (!address) return
        event.preventDefault()
        router[replace ? 'replace' : 'push'](address, { scroll })
      }}
      {...props}
    />
  )
}
