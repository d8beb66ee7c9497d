// The one way to fetch code that a page does not bring along. Such a file can be missing: the network is down, or a
// new release has replaced it. Only a fresh document mends the second, and that must never cost the user's input.
import { type ComponentType, useEffect, useState } from 'react'
import { ERROR_COPY } from './errors/error-copy'
import { currentOverlayEntry } from './router/history'
import { showErrorToast, showPlainNotice } from './toast'
import { hasUnsavedInput } from './unsaved-input'

const isHostThere = () =>
  fetch('/app-version.json', { cache: 'no-store' }).then(
    (answer) => answer.status < 500,
    () => false,
  )

/** The upper overlay is the one that lacks its code; the one beneath may hold a draft. */
const areOverlaysStacked = () => Boolean(currentOverlayEntry()?.under.length)

async function recover({ mayReload }: { mayReload: boolean }) {
  if (!(await isHostThere())) return showErrorToast(ERROR_COPY.noConnection)
  if (mayReload && !hasUnsavedInput() && !areOverlaysStacked()) window.location.reload()
  else showPlainNotice(ERROR_COPY.partMissing, { offersReload: true })
}

/**
 * For code that a tap asks for: `const code = await loadOnTap(() => import('./x'))`. Undefined when it is missing;
 * the user has then been told, or the page is loading afresh. Called without a tap it could reload for ever.
 */
export async function loadOnTap<Code>(load: () => Promise<Code>): Promise<Code | undefined> {
  try {
    return await load()
  } catch {
    await recover({ mayReload: true })
  }
}

interface StandIns<Props> {
  Waiting?: ComponentType<Props>
  /** Without it the place stays empty, and a notice says why. */
  Failed?: ComponentType<{ onRetry: () => void }>
}

/**
 * A component whose code is fetched when it is first drawn. Use it in place of React's `lazy`, which throws a
 * failure and so takes the whole page along.
 */
export function lazyPart<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  { Waiting, Failed }: StandIns<Props> = {},
): ComponentType<Props> {
  let loaded: ComponentType<Props> | undefined

  async function loadUnasked() {
    try {
      return await load()
    } catch {
      if (!Failed) recover({ mayReload: false })
    }
  }

  return function LazyPart(props) {
    const [{ Part, hasFailed }, setState] = useState({ Part: loaded, hasFailed: false })

    async function fetchWith(fetchPart: () => Promise<typeof loaded>) {
      setState({ Part: loaded, hasFailed: false })
      loaded ??= await fetchPart()
      setState({ Part: loaded, hasFailed: !loaded })
    }

    useEffect(() => {
      if (!Part) fetchWith(loadUnasked)
    }, [])

    if (Part) return <Part {...props} />
    if (hasFailed) return Failed && <Failed onRetry={() => fetchWith(() => loadOnTap(load))} />
    return Waiting && <Waiting {...props} />
  }
}
