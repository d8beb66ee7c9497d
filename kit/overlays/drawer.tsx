/*
 * Draws a sheet that slides in from one of four edges and can be swiped away. Loading the module
 * registers the custom properties that carry the swipe; Base UI changes them during a drag, and
 * the box's transform and the backdrop's opacity read them. The root turns the logical direction
 * into a physical swipe and shares it, with `dismissible`, through a context. The content takes
 * its edge classes, its handle and its swipe lock from there, so neither has to be passed twice.
 */
import { useDirection } from '@base-ui/react/direction-provider'
import { Drawer as Primitive } from '@base-ui/react/drawer'
import { cva } from 'class-variance-authority'
import { type ComponentProps, createContext, use, useMemo } from 'react'
import { cn } from '@/kit/foundation/cn'
import { followKeyboard } from './follow-keyboard'
import { keepSubmitInside } from './keep-submit-inside'
import { BACKDROP_CLASSES, DESCRIPTION_CLASSES, MAIN_BUTTON_FIRST_CLASSES, TITLE_CLASSES } from './overlay-classes'
import { type AsChildProps, type PartProps, withAsChild } from './part-props'
import { type ModalRootProps, useModalRoot } from './use-modal-root'
import { usePopupFocus } from './use-popup-focus'

// Base UI would register them as the first drawer opens, and so restyle the whole page under the finger.
for (const [name, syntax, initialValue] of [
  ['--drawer-swipe-movement-x', '<length>', '0px'],
  ['--drawer-swipe-movement-y', '<length>', '0px'],
  ['--drawer-snap-point-offset', '<length>', '0px'],
  ['--drawer-swipe-progress', '<number>', '0'],
  ['--drawer-swipe-strength', '<number>', '1'],
] as const) {
  // The `try` stands inside the loop, so that one name already taken does not keep the later ones
  // from being registered.
  try {
    // Without inheritance a change on the popup need not restyle everything inside it, but an
    // element sees only a value set on itself. The initial values describe a sheet at rest: no
    // movement, and a progress of 0, which gives the backdrop an opacity of 1 - 0 = 1.
    CSS.registerProperty({ name, syntax, inherits: false, initialValue })
  } catch {
    // An older browser, or registered already.
  }
}

/** "left" is the inline start and "right" the inline end. */
type DrawerDirection = 'bottom' | 'top' | 'left' | 'right'

/**
 * Must agree with the `--away` classes below. For example, `left` in RTL sits at the right edge,
 * so it leaves by `translateX(100%)` and is swiped to the right.
 */
const SWIPE_DIRECTIONS = {
  ltr: { bottom: 'down', top: 'up', left: 'left', right: 'right' },
  rtl: { bottom: 'down', top: 'up', left: 'right', right: 'left' },
} as const

// The box is transparent; its paper is the ::before, 8 px inside.
const drawerVariants = cva(
  [
    'fixed isolate flex flex-col p-2 text-body text-ink outline-none',
    'before:absolute before:inset-2 before:-z-10 before:rounded-sheet before:bg-canvas before:shadow-overlay',
    'transition-transform duration-slow data-swiping:transition-none motion-reduce:transition-none',
    '[transform:translate(var(--drawer-swipe-movement-x,0px),var(--drawer-swipe-movement-y,0px))]',
    'data-ending-style:[transform:var(--away)] data-starting-style:[transform:var(--away)]',
  ],
  {
    variants: {
      direction: {
        bottom:
          'inset-x-0 bottom-[var(--sheet-kb,0px)] max-h-[min(90dvh,100dvh-96px,var(--sheet-vvh,100dvh)-0.5rem)] [--away:translateY(calc(100%+var(--sheet-kb,0px)))]',
        top: 'inset-x-0 top-0 max-h-[min(80dvh,100dvh-6rem)] [--away:translateY(-100%)]',
        left: 'inset-y-0 start-0 w-3/4 [--away:translateX(-100%)] sm:max-w-sm rtl:[--away:translateX(100%)]',
        right: 'inset-y-0 end-0 w-3/4 [--away:translateX(100%)] sm:max-w-sm rtl:[--away:translateX(-100%)]',
      },
    },
  },
)

/**
 * The default values hold for content drawn without a `Drawer` above it.
 */
const DrawerOptions = createContext({ direction: 'bottom' as DrawerDirection, dismissible: true })

export interface DrawerProps extends ModalRootProps {
  direction?: DrawerDirection
  /** False: it can be neither dragged nor pressed away. */
  dismissible?: boolean
}

/**
 * A caller's `mayDismiss` takes the place of the answer made from `dismissible`. The swipe lock in
 * the content still follows `dismissible` alone.
 */
export function Drawer({ direction = 'bottom', dismissible = true, mayDismiss, ...props }: DrawerProps) {
  const root = useModalRoot({ ...props, mayDismiss: mayDismiss ?? (() => dismissible) })
  const swipeDirection = SWIPE_DIRECTIONS[useDirection()][direction]
  // Keeps one object while both values stay the same, so that redrawing the root does not redraw
  // every reader of the context.
  const options = useMemo(() => ({ direction, dismissible }), [direction, dismissible])
  return (
    <DrawerOptions value={options}>
      <Primitive.Root swipeDirection={swipeDirection} {...root} />
    </DrawerOptions>
  )
}

/** A drawer opened from within another; Base UI finds its parent by itself. */
export const DrawerNestedRoot = Drawer

export function DrawerTrigger(props: AsChildProps<typeof Primitive.Trigger>) {
  return <Primitive.Trigger data-slot="drawer-trigger" {...withAsChild(props)} />
}

export function DrawerPortal(props: PartProps<typeof Primitive.Portal>) {
  return <Primitive.Portal data-slot="drawer-portal" {...props} />
}

export function DrawerClose(props: AsChildProps<typeof Primitive.Close>) {
  return <Primitive.Close data-slot="drawer-close" {...withAsChild(props)} />
}

/**
 * The backdrop clears as the sheet is dragged: a progress of 0.25 leaves an opacity of 0.75. Its
 * transition is off meanwhile, or it would lag behind the finger.
 */
export function DrawerOverlay({ className, ...props }: PartProps<typeof Primitive.Backdrop>) {
  return (
    <Primitive.Backdrop
      data-slot="drawer-overlay"
      forceRender
      className={cn(
        BACKDROP_CLASSES,
        'opacity-[calc(1-var(--drawer-swipe-progress))] duration-slow data-swiping:transition-none motion-reduce:transition-none',
        className,
      )}
      {...props}
    />
  )
}

/** Maps and sorting lists inside it carry `data-base-ui-swipe-ignore`, or dragging them drags the drawer. */
export function DrawerContent({ className, children, ref, ...props }: PartProps<typeof Primitive.Popup>) {
  const { direction, dismissible } = use(DrawerOptions)
  // `followKeyboard` sets the two variables that the `bottom` classes read. With a window 800 px
  // high and 500 px of it visible from the top, `--sheet-kb` is 300px and lifts the sheet by that
  // much. Its height limit becomes the least of 720, 704 and 500 - 8 = 492 px.
  const focus = usePopupFocus(ref, followKeyboard)

  // The viewport fills the screen, so it lets presses through once the drawer is closed and still
  // sliding out. `contents` gives the inner wrapper no box of its own: header, body and footer are
  // laid out directly in the popup's column. The popup has no overflow class, so outside large
  // text a long body must bring its own scrolling. The handle stays outside the wrapper and does
  // not scroll away with it.
  return (
    <DrawerPortal>
      <DrawerOverlay />
      <Primitive.Viewport className="fixed inset-0 z-50 data-closed:pointer-events-none">
        <Primitive.Popup
          data-slot="drawer-content"
          data-base-ui-swipe-ignore={dismissible ? undefined : ''}
          {...focus}
          onSubmit={keepSubmitInside}
          className={cn(drawerVariants({ direction }), className)}
          {...props}
        >
          {direction === 'bottom' && (
            <div data-slot="drawer-handle" className="mx-auto mt-3 h-1.5 w-24 shrink-0 rounded-full bg-line" />
          )}
          <Primitive.Content
            data-slot="drawer-parts"
            // In large letters title and buttons alone can be higher than the screen, so the whole sheet scrolls.
            className="contents large-text:mt-2 large-text:flex large-text:min-h-0 large-text:flex-col large-text:overflow-y-auto large-text:overflow-x-hidden large-text:overscroll-contain"
          >
            {children}
          </Primitive.Content>
        </Primitive.Popup>
      </Primitive.Viewport>
    </DrawerPortal>
  )
}

export function DrawerHeader({ className, ...props }: ComponentProps<'div'>) {
  return (
    <div data-slot="drawer-header" className={cn('flex flex-col gap-1 px-5 py-3 text-start', className)} {...props} />
  )
}

/**
 * `mt-auto` pushes the footer to the far end of a sheet higher than its content. The bottom
 * padding is the larger value, not the sum: an inset of 34 px gives 34, none gives 1.25rem.
 */
export function DrawerFooter({ className, ...props }: ComponentProps<'div'>) {
  return (
    <div
      data-slot="drawer-footer"
      className={cn(
        'mt-auto flex flex-col gap-2 px-5 pt-3 pb-[max(1.25rem,env(safe-area-inset-bottom))]',
        MAIN_BUTTON_FIRST_CLASSES,
        className,
      )}
      {...props}
    />
  )
}

export function DrawerTitle({ className, ...props }: PartProps<typeof Primitive.Title>) {
  return <Primitive.Title data-slot="drawer-title" className={cn(TITLE_CLASSES, className)} {...props} />
}

/**
 * `className` is taken out before `withAsChild` gets the rest, or the spread would put the
 * unmerged one back.
 */
export function DrawerDescription({ className, ...props }: AsChildProps<typeof Primitive.Description>) {
  return (
    <Primitive.Description
      data-slot="drawer-description"
      className={cn(DESCRIPTION_CLASSES, className)}
      {...withAsChild(props)}
    />
  )
}
