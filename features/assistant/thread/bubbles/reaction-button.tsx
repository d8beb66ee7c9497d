import { SmilePlusIcon } from 'lucide-react'
import { Button } from '@/kit/actions/button'
import { cn } from '@/kit/foundation/cn'
import { REACTION_COPY } from '../thread-copy'

interface ReactionButtonProps {
  visible: boolean
  onOpen: (button: HTMLElement) => void
}

/** For a mouse or a keyboard; a finger presses the answer itself. Its touch area bridges the gap to the bubble. */
export function ReactionButton({ visible, onOpen }: ReactionButtonProps) {
  return (
    <Button
      type="button"
      variant="text"
      size="icon-sm"
      aria-label={REACTION_COPY.react}
      aria-haspopup="dialog"
      title={REACTION_COPY.reactHint}
      onClick={({ currentTarget }) => onOpen(currentTarget)}
      className={cn(
        'absolute inset-y-0 -start-10 my-auto text-ink-2 [@media(hover:none)]:hidden',
        !visible && 'not-focus-visible:pointer-events-none not-focus-visible:opacity-0',
      )}
    >
      <SmilePlusIcon aria-hidden />
    </Button>
  )
}
