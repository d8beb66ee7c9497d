import { Check, Plus } from 'lucide-react'
import type { ComponentProps, RefObject } from 'react'
import { useRouter } from '@/core/router'
import { loadAndSelectWorkspace } from '@/core/workspace/session-loading'
import { useWorkspaceStore } from '@/core/workspace/workspace-store'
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

export type MenuPlacement = Pick<
  ComponentProps<typeof DropdownMenuContent>,
  'width' | 'sideOffset' | 'collisionPadding'
>

interface WorkspaceMenuProps extends OverlayProps {
  trigger: RefObject<HTMLButtonElement | null>
  placement: MenuPlacement
}

export function WorkspaceMenu({ open, onOpenChange, trigger, placement }: WorkspaceMenuProps) {
  const router = useRouter()
  const workspaces = useWorkspaceStore((state) => state.workspaces)
  const selectedId = useWorkspaceStore((state) => state.selectedWorkspace?.id)

  function choose(workspaceId: string) {
    const load = () => void loadAndSelectWorkspace(workspaceId)
    // The selected one is only read again: its page stays, with whatever is typed into it.
    if (workspaceId === selectedId) load()
    else requestLeave(load)
  }

  return (
    <DropdownMenu open={open} onOpenChange={onOpenChange}>
      <DropdownMenuContent anchor={trigger} finalFocus={trigger} aria-label={SWITCHER_COPY.mine} {...placement}>
        <DropdownMenuLabel>{SWITCHER_COPY.mine}</DropdownMenuLabel>
        <DropdownMenuSeparator />
        {workspaces.map(({ id, name }) => (
          <DropdownMenuItem key={id} title={name} aria-current={id === selectedId} onSelect={() => choose(id)}>
            <span className="min-w-0 flex-1 truncate">{name}</span>
            {id === selectedId && <Check />}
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
