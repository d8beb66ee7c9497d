/*
 * Draws the button that names the selected workspace and opens the menu to change it. Switcher
 * holds the shared behaviour, and the two exported components give it the look and menu placement
 * of the sidebar and of the mobile bar. A choice in the menu goes to `switchWorkspace`, and the
 * button shows a spinner while the new workspace is awaited.
 */
import { ChevronsUpDown } from 'lucide-react'
import { useRef } from 'react'
import { useWorkspaceStore } from '@/core/workspace/workspace-store'
import { Button, type ButtonProps } from '@/kit/actions/button'
import { LogomarkBadge } from '@/kit/brand/logomark-badge'
import { Spinner } from '@/kit/feedback/spinner'
import { cn } from '@/kit/foundation/cn'
import { useOverlayOnDemand } from '@/shell/base/use-overlay-on-demand'
import { useWorkspaceSwitch } from '@/shell/base/workspace-switch'
import { SWITCHER_COPY } from './chrome-copy'
import { switchWorkspace } from './use-workspace-switch'
import type { MenuPlacement } from './workspace-menu'
import { WorkspaceName } from './workspace-name'

/**
 * The dynamic import keeps the menu's code out of the first load. Only its type is imported above,
 * and a static import of the component would undo this.
 */
const loadMenu = () => import('./workspace-menu').then((code) => code.WorkspaceMenu)

/**
 * The remaining props are spread last, so an `onClick` passed by a caller would replace the one
 * that opens and closes the menu.
 */
function Switcher({ placement, children, ...button }: ButtonProps & { placement: MenuPlacement }) {
  const hasAnyWorkspace = useWorkspaceStore((state) => state.workspaces.length > 0)
  // Can be undefined while nothing is selected. The button then asks the user to choose and has no
  // tooltip.
  const name = useWorkspaceStore((state) => state.selectedWorkspace?.name)
  // The menu gets this same ref, as it is rendered beside the button and not around it.
  const trigger = useRef<HTMLButtonElement>(null)
  const { Overlay, overlayProps, triggerProps } = useOverlayOnDemand(loadMenu)
  const isSwitching = useWorkspaceSwitch(({ awaitedId }) => awaitedId !== null)
  if (!hasAnyWorkspace) return null

  return (
    <>
      <Button
        ref={trigger}
        type="button"
        aria-label={SWITCHER_COPY.change}
        aria-haspopup="menu"
        aria-busy={isSwitching}
        title={name || undefined}
        {...triggerProps}
        onClick={overlayProps.open ? () => overlayProps.onOpenChange(false) : triggerProps.onClick}
        {...button}
      >
        {children}
        <WorkspaceName>{name || SWITCHER_COPY.choose}</WorkspaceName>
        {isSwitching ? <Spinner size="sm" aria-hidden /> : <ChevronsUpDown className="size-4 opacity-70" />}
      </Button>
      {Overlay && <Overlay trigger={trigger} placement={placement} onSwitch={switchWorkspace} {...overlayProps} />}
    </>
  )
}

/**
 * Passes no mark as a child, because the sidebar draws its own beside this button and keeps it
 * when folded.
 */
export function SidebarWorkspaceSwitcher() {
  return (
    <Switcher placement={{ width: 'trigger' }} variant="ghost" className="min-w-0 flex-1 rounded-lg px-2 font-bold" />
  )
}

/**
 * `onNavy` only changes the border, and only together with `outline`. Alone it has no effect here.
 */
export function WorkspaceSwitcher({ outline, onNavy }: { outline?: boolean; onNavy?: boolean }) {
  return (
    <Switcher
      placement={{ width: 'mobile', sideOffset: 8, collisionPadding: 16 }}
      variant={outline ? 'outline' : 'ghost'}
      size="sm"
      className={cn('touch-target min-w-0 max-w-50 shrink gap-2 ps-[3px] pe-2.5', outline && onNavy && 'border-ink/30')}
    >
      <LogomarkBadge className="size-7 rounded-full" logoClassName="size-4.5" />
    </Switcher>
  )
}
