import { isNativeApp } from '../app-info'
import { sameJson } from '../same-json'
import { useAuthStore } from '../session/auth-store'
import { onSignOut } from '../session/sign-out'
import { selectedWorkspaceId } from '../workspace/workspace-store'

const FRESH_FOR_MS = 5000

/**
 * Lets the page that a document opens with send its main read before React's first drawing, which takes a slow phone
 * longer than the answer does. The page's module calls `start`; the first `read` of the same thing takes that answer.
 */
export function readAhead<Rest extends unknown[], Answer>(
  send: (workspaceId: string, ...rest: Rest) => Promise<Answer>,
) {
  let ahead: { asked: unknown[]; at: number; answer: Promise<Answer> } | null = null
  onSignOut(() => {
    ahead = null
  })

  return {
    start(...rest: Rest) {
      const workspaceId = selectedWorkspaceId()
      // Once something is drawn, the module is only being fetched ahead. The phone app has no tokens before its boot.
      const isOpening = !document.getElementById('root')?.hasChildNodes() && !isNativeApp()
      if (!isOpening || !workspaceId || !useAuthStore.getState().isAuthenticated) return
      ahead = { asked: [workspaceId, ...rest], at: Date.now(), answer: send(workspaceId, ...rest) }
      // The failure is the reader's to tell.
      ahead.answer.catch(() => {})
    },

    read(workspaceId: string, ...rest: Rest) {
      const held = ahead
      ahead = null
      const fits = held && Date.now() - held.at < FRESH_FOR_MS && sameJson(held.asked, [workspaceId, ...rest])
      return fits ? held.answer : send(workspaceId, ...rest)
    },
  }
}
