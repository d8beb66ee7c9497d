/*
 * Draws the menu of the user's workspaces for a button that lives outside it. The button's owner
 * holds the open state and passes in the ref, the placement and `onSwitch`, and the menu reports
 * back through them. Changing to another workspace or creating one goes through `requestLeave`
 * first.
 */
import { Check, Plus } from 'lucide-react'
import type { ComponentProps, RefObject } from 'react'
import { useRouter } from '@/core/router'
import type { WorkspaceEntry } from '@/core/workspace/workspace'
import { useWorkspaceId, useWorkspaceStore } from '@/core/workspace/workspace-store'
import {
  DropdownMenu,
  DropdownMenuContent,
  DropdownMenuItem,
  DropdownMenuLabel,
  DropdownMenuSeparator,
} from '@/kit/overlays/dropdown-menu'
import { requestLeave } from '@/shell/base/leave-guards'
import type { OverlayProps } from '@/shell/base/use-overlay-on-demand'
import { SWITCHER_COPY } from './chrome-copy'
import { WorkspaceName } from './workspace-name'

/**
 * Taken from the props of the content itself, so a switcher can set these three and nothing else.
 */
export type MenuPlacement = Pick<
  ComponentProps<typeof DropdownMenuContent>,
  'width' | 'sideOffset' | 'collisionPadding'
>

interface WorkspaceMenuProps extends OverlayProps {
  /**
   * Serves three ends: the menu is anchored to it, focus returns to it on closing, and `change`
   * uses it to recognise a press on the button.
   */
  trigger: RefObject<HTMLButtonElement | null>
  placement: MenuPlacement
  onSwitch: (workspace: WorkspaceEntry) => void
}

export function WorkspaceMenu({ open, onOpenChange, trigger, placement, onSwitch }: WorkspaceMenuProps) {
  const router = useRouter()
  const workspaces = useWorkspaceStore((state) => state.workspaces)
  // Marks the current row with a tick and `aria-current`, and lets `choose` tell a reread from a
  // real change.
  const selectedId = useWorkspaceId()

  function choose(workspace: WorkspaceEntry) {
    // The selected one is only read again: its page stays, with whatever is typed into it.
    if (workspace.id === selectedId) onSwitch(workspace)
    else requestLeave(() => onSwitch(workspace))
  }

  // To the menu its button is just another place outside. Closed by the press, the click would open it again.
  const change: ComponentProps<typeof DropdownMenu>['onOpenChange'] = (next, { reason, event, cancel }) => {
    // When focus moves out, `target` is the element losing it and `relatedTarget` the one gaining
    // it. For a press, `target` is already the element that was reached.
    const reached = event instanceof FocusEvent ? event.relatedTarget : event.target
    // Other reasons, such as the Escape key, go straight to `onOpenChange`.
    const isOutside = reason === 'outside-press' || reason === 'focus-out'
    // Cancelling keeps the menu open through the press, and the click that follows closes it from
    // the button's own handler. `contains` also covers the name and icon inside the button, and
    // the `Node` check rules out a null `relatedTarget`.
    if (isOutside && reached instanceof Node && trigger.current?.contains(reached)) cancel()
    else onOpenChange(next)
  }

  return (
    <DropdownMenu open={open} onOpenChange={change}>
      <DropdownMenuContent
        anchor={trigger}
        finalFocus={trigger}
        aria-label={SWITCHER_COPY.mine}
        className="large-text:**:whitespace-normal"
        {...placement}
      >
        <DropdownMenuLabel>{SWITCHER_COPY.mine}</DropdownMenuLabel>
        <DropdownMenuSeparator />
        {workspaces.map((workspace) => (
          <DropdownMenuItem
            key={workspace.id}
            title={workspace.name}
            aria-current={workspace.id === selectedId}
            onSelect={() => choose(workspace)}
          >
            <WorkspaceName>{workspace.name}</WorkspaceName>
            {workspace.id === selectedId && <Check />}
          </DropdownMenuItem>
        ))}
        <DropdownMenuSeparator />
        <DropdownMenuItem onSelect={() => requestLeave(() => router.push('/workspaces/new'))}>
          <span className="min-w-0 flex-1 truncate">{SWITCHER_COPY.create}</span>
          <Plus className="text-ink-2" />
        </DropdownMenuItem>
      </DropdownMenuContent>
    </DropdownMenu>
  )
}
