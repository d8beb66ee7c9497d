import type { ImageAttachment } from '@/features/support/image-attachment'
import type { PendingRetry } from './live-turn'
import { giveBack, takeAgain } from './unsent-message'

const asTyped = ({ text, image }: PendingRetry) => ({ text, photo: image ? { attachment: image } : {} })

/** Without its structured answer, the text of a form would be another message. */
export function putInComposer(workspaceId: string, message: PendingRetry) {
  if (!message.answers && !message.location) giveBack(workspaceId, asTyped(message))
}

/**
 * The message of one conversation that the server has not kept, on its way back to the composer. That speaks to the
 * conversation on screen, so it gets the message once that is this one.
 */
export function createReturnedMessage(workspaceId: string, isOnScreen: () => boolean) {
  let returned: PendingRetry | undefined
  let isDue = false

  function giveToComposer(message: PendingRetry) {
    returned = message
    isDue = !isOnScreen()
    if (!isDue) putInComposer(workspaceId, message)
  }

  return {
    give: giveToComposer,
    /** Not in the composer yet. */
    due: () => (isDue ? returned : undefined),
    /** A slow line may still bring it to the server, so it is sent again under its old key. */
    keyOf: (text: string, image?: ImageAttachment) =>
      returned?.text === text && returned.image === image ? returned.key : undefined,
    /** Before another conversation gets the composer. What the owner has changed since is a draft like any other. */
    takeFromComposer() {
      if (returned && !isDue) isDue = takeAgain(workspaceId, asTyped(returned))
    },
    forget() {
      returned = undefined
      isDue = false
    },
  }
}
