// Two ways to live through a write: answered, or with its answer lost and the button pressed again.
import type { Page, Request } from 'playwright-core'
import type { ControlClient } from '@/server/control-client'
import { bindPattern, segmentsOf } from '@/server/platform/route'

type Route = `${string} /${string}`

interface Press {
  /** The writes that the press sends, in their order. */
  sends: Route[]
  press: () => Promise<unknown>
  /** What is pressed after a loss, if not the same. Null where the screen finds out by itself that all is stored. */
  again?: (() => Promise<unknown>) | null
}

export type Write = (press: Press) => Promise<void>

export const answered: Write = async ({ press }) => void (await press())

function isRequestOf(request: Request, method: string, path: string) {
  const segments = segmentsOf(new URL(request.url()).pathname.replace(/^\/api/, ''))
  return request.method() === method && Boolean(bindPattern(path, segments ?? []))
}

/** Each write of a press is stored and loses its answer once, one after the other. */
export const answersLost =
  (page: Page, control: ControlClient): Write =>
  async ({ sends, press, again = press }) => {
    let next: Press['again'] = press
    for (const route of sends) {
      const [method = '', path = ''] = route.split(' ')
      // Always, since Chromium itself repeats a request whose connection breaks.
      const cut = await control.fault({ method, path, do: 'cut-after', times: 'always' })
      let losses = method === 'PUT' || method === 'DELETE' ? 2 : 1
      const isLastLoss = (sent: Request) => isRequestOf(sent, method, path) && --losses === 0
      await Promise.all([page.waitForEvent('requestfailed', isLastLoss), next?.()])
      await cut.clear()
      next = again
    }
    await next?.()
  }
