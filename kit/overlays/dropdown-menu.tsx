/*
 * Draws a menu that floats beside its trigger, with plain, checkbox and radio items, groups and
 * submenus. The root settles the reading direction for all parts below it, and the content stacks
 * portal, positioner and popup, sending the placement properties to the positioner and the rest to
 * the popup. A context tells a label whether it stands in a group. Submenus reuse the same content
 * with other defaults, and the item kinds share one set of classes.
 */
import { DirectionProvider, useDirection } from '@base-ui/react/direction-provider'
import { Menu } from '@base-ui/react/menu'
import { cva, type VariantProps } from 'class-variance-authority'
import { CheckIcon, ChevronLeftIcon } from 'lucide-react'
import { type ComponentProps, createContext, use } from 'react'
import { cn } from '@/kit/foundation/cn'
import { FLOATING_PANEL_CLASSES } from './overlay-classes'
import { type AsChildProps, type PartProps, withAsChild } from './part-props'

/**
 * `trigger` takes the width that Base UI measures on the anchor, but never less than 12rem.
 * `mobile` gives 320 px on a 360 px screen and 288 px on a 320 px one.
 */
const menuVariants = cva([FLOATING_PANEL_CLASSES, 'p-1.5'], {
  variants: {
    width: {
      default: 'min-w-48',
      compact: 'min-w-36',
      trigger: 'w-(--anchor-width) min-w-48',
      /** A phone's width less the page's edges. */
      mobile: 'w-[min(20rem,100vw-2rem)]',
    },
  },
  defaultVariants: { width: 'default' },
})

/**
 * The highlight follows `data-highlighted`, which Base UI sets for pointer and arrow keys alike,
 * so there is no hover class. `data-popup-open` keeps a submenu's trigger lit while the focus is
 * in its submenu. An icon with a `size-` class of its own keeps that size.
 */
const itemVariants = cva(
  [
    'flex min-h-11 w-full cursor-pointer items-center gap-2.5 rounded-lg px-3 text-start font-medium outline-none select-none',
    'data-disabled:pointer-events-none data-disabled:opacity-50 [&_svg]:shrink-0 [&_svg:not([class*=size-])]:size-4',
  ],
  {
    variants: {
      variant: {
        default: 'data-highlighted:bg-sunken data-popup-open:bg-sunken',
        destructive: 'text-danger data-highlighted:bg-danger-soft',
      },
    },
    defaultVariants: { variant: 'default' },
  },
)

/**
 * True below a group or radio group, up to the next menu content. `Menu.GroupLabel` needs a group
 * around it, so the label must know before it picks its element.
 */
const InGroup = createContext(false)

/**
 * The inherited direction has to be handed on: a provider without one falls back to LTR, even on
 * an RTL page. This steers Base UI's placement and arrow keys and puts no `dir` attribute on the
 * page.
 */
export function DropdownMenu({ dir, ...props }: Menu.Root.Props & { dir?: 'rtl' | 'ltr' }) {
  const inherited = useDirection()
  return (
    <DirectionProvider direction={dir ?? inherited}>
      <Menu.Root {...props} />
    </DirectionProvider>
  )
}

export function DropdownMenuTrigger(props: AsChildProps<typeof Menu.Trigger>) {
  return <Menu.Trigger data-slot="dropdown-menu-trigger" {...withAsChild(props)} />
}

export function DropdownMenuPortal(props: PartProps<typeof Menu.Portal>) {
  return <Menu.Portal data-slot="dropdown-menu-portal" {...props} />
}

type DropdownMenuContentProps = PartProps<typeof Menu.Popup> &
  VariantProps<typeof menuVariants> &
  Pick<Menu.Positioner.Props, 'anchor' | 'align' | 'alignOffset' | 'side' | 'sideOffset' | 'collisionPadding'>

export function DropdownMenuContent({
  anchor,
  align = 'start',
  alignOffset,
  side,
  sideOffset = 4,
  collisionPadding = 8,
  width,
  className,
  ...props
}: DropdownMenuContentProps) {
  // Left undefined, `anchor`, `side` and `alignOffset` fall to Base UI's own defaults.
  const placement = { anchor, align, alignOffset, side, sideOffset, collisionPadding }
  // React contexts pass through portals. Without the reset to false, a label in a submenu opened
  // from a group would take itself for the name of that outer group.
  return (
    <DropdownMenuPortal>
      <Menu.Positioner className="z-50 outline-none" {...placement}>
        <InGroup value={false}>
          <Menu.Popup data-slot="dropdown-menu-content" className={cn(menuVariants({ width }), className)} {...props} />
        </InGroup>
      </Menu.Positioner>
    </DropdownMenuPortal>
  )
}

export function DropdownMenuGroup(props: PartProps<typeof Menu.Group>) {
  return (
    <InGroup value>
      <Menu.Group data-slot="dropdown-menu-group" {...props} />
    </InGroup>
  )
}

/** Inside a group it is the group's name; elsewhere a plain caption. */
export function DropdownMenuLabel({ className, ...props }: ComponentProps<'div'>) {
  const Root = use(InGroup) ? Menu.GroupLabel : 'div'
  return (
    <Root
      data-slot="dropdown-menu-label"
      className={cn('px-3 py-2 text-caption font-semibold text-ink-2', className)}
      {...props}
    />
  )
}

/**
 * The DOM's own `onSelect` is about selected text and is left out, to make room for one without
 * arguments that means the item was chosen.
 */
type DropdownMenuItemProps = Omit<AsChildProps<typeof Menu.Item>, 'onSelect'> &
  VariantProps<typeof itemVariants> & { onSelect?: () => void }

export function DropdownMenuItem({ variant, onSelect, onClick, className, ...props }: DropdownMenuItemProps) {
  return (
    <Menu.Item
      data-slot="dropdown-menu-item"
      data-variant={variant ?? 'default'}
      className={cn(itemVariants({ variant }), className)}
      onClick={(event) => {
        // Both handlers run, `onClick` first. They are taken out of the properties above because
        // the later spread would otherwise replace this wrapper.
        onClick?.(event)
        onSelect?.()
      }}
      {...withAsChild(props)}
    />
  )
}

/**
 * Base UI leaves the menu open after a tick, so several can be set in one go.
 */
export function DropdownMenuCheckboxItem({ className, children, ...props }: PartProps<typeof Menu.CheckboxItem>) {
  return (
    <Menu.CheckboxItem data-slot="dropdown-menu-checkbox-item" className={cn(itemVariants(), className)} {...props}>
      {children}
      <Menu.CheckboxItemIndicator className="ms-auto">
        <CheckIcon />
      </Menu.CheckboxItemIndicator>
    </Menu.CheckboxItem>
  )
}

export function DropdownMenuRadioGroup(props: PartProps<typeof Menu.RadioGroup>) {
  return (
    <InGroup value>
      <Menu.RadioGroup data-slot="dropdown-menu-radio-group" {...props} />
    </InGroup>
  )
}

/**
 * Base UI would keep the menu open after a choice; `closeOnClick` closes it, and a caller can
 * still pass false.
 */
export function DropdownMenuRadioItem({ className, children, ...props }: PartProps<typeof Menu.RadioItem>) {
  return (
    <Menu.RadioItem
      data-slot="dropdown-menu-radio-item"
      closeOnClick
      className={cn(itemVariants(), className)}
      {...props}
    >
      {children}
      <Menu.RadioItemIndicator className="ms-auto">
        <CheckIcon />
      </Menu.RadioItemIndicator>
    </Menu.RadioItem>
  )
}

export function DropdownMenuSeparator({ className, ...props }: PartProps<typeof Menu.Separator>) {
  return (
    <Menu.Separator
      data-slot="dropdown-menu-separator"
      className={cn('mx-3 my-1 h-px bg-line', className)}
      {...props}
    />
  )
}

/**
 * Shows the keys only; it binds none.
 */
export function DropdownMenuShortcut({ className, ...props }: ComponentProps<'span'>) {
  return (
    <span data-slot="dropdown-menu-shortcut" className={cn('ms-auto ps-4 text-xs text-ink-2', className)} {...props} />
  )
}

export const DropdownMenuSub = Menu.SubmenuRoot

export function DropdownMenuSubTrigger({ className, children, ...props }: PartProps<typeof Menu.SubmenuTrigger>) {
  return (
    <Menu.SubmenuTrigger data-slot="dropdown-menu-sub-trigger" className={cn(itemVariants(), className)} {...props}>
      {children}
      <ChevronLeftIcon className="ms-auto text-ink-3" />
    </Menu.SubmenuTrigger>
  )
}

/**
 * The panel's 1 px border and 6 px padding put its first item 7 px below the edge, and an
 * `alignOffset` of -7 brings that item level with its trigger. All of these are defaults that a
 * caller can replace.
 */
export function DropdownMenuSubContent(props: DropdownMenuContentProps) {
  return (
    <DropdownMenuContent
      data-slot="dropdown-menu-sub-content"
      width="compact"
      alignOffset={-7}
      sideOffset={8}
      {...props}
    />
  )
}
