/*
 * Draws one modal as a centred dialog on wide screens and as a drawer on narrow ones, with pages,
 * called steps, that can cover its content. The root picks the form at opening and shares it with
 * the parts through a context, along with the step stack and a ref to the content's dismissal
 * handlers. The content offers an element into which steps are portalled; a step joins the stack
 * when it mounts and leaves it when it unmounts. Escape and the back action go to the top step
 * first and reach the sheet itself only when no step is open.
 */
import { ArrowRightIcon } from 'lucide-react'
import {
  Children,
  type ComponentProps,
  createContext,
  type ElementType,
  isValidElement,
  type ReactNode,
  type RefObject,
  use,
  useEffectEvent,
  useImperativeHandle,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react'
import { createPortal } from 'react-dom'
import { Button } from '@/kit/actions/button'
import { useMinBreakpoint } from '@/kit/foundation/breakpoints'
import { cn } from '@/kit/foundation/cn'
import { mergeRefs } from '@/kit/foundation/merge-refs'
import { CloseButton } from './close-button'
import {
  Dialog,
  DialogClose,
  DialogContent,
  type DialogContentProps,
  DialogDescription,
  DialogTitle,
  DialogTrigger,
} from './dialog'
import { Drawer, DrawerClose, DrawerContent, DrawerDescription, DrawerTitle, DrawerTrigger } from './drawer'
import { keepSubmitInside } from './keep-submit-inside'
import { useOpeningOrder } from './opening-order'
import { MAIN_BUTTON_FIRST_CLASSES, TITLE_CLASSES } from './overlay-classes'
import { OVERLAY_COPY } from './overlay-copy'
import { createStepStack, type StepStack } from './step-stack'
import { type DrawerType, useDrawerBackHandler } from './use-drawer-back-handler'
import { type Dismissal, type ModalRootProps, useOpenState } from './use-modal-root'

/** Preventing the event's default keeps the sheet open. */
interface DismissalHandlers {
  onEscapeKeyDown?: (event: Event) => void
  onInteractOutside?: (event: Event) => void
}

/**
 * The stack and the handlers ref stay the same objects for the life of the root. The content fills
 * the ref, which lets the root ask handlers that are given further down the tree.
 */
interface SheetOptions {
  open: boolean
  wide: boolean
  dismissible: boolean
  steps: StepStack
  handlers: RefObject<DismissalHandlers | null>
}

export interface SheetStepHost extends Pick<StepStack, 'push' | 'remove'> {
  /** The area into which steps are drawn; null until it is mounted. */
  target: HTMLElement | null
}

const OptionsContext = createContext<SheetOptions | null>(null)
/**
 * Carries a header's close action to the title inside it. Undefined leaves the title with its
 * ordinary close button.
 */
const HeaderCloseContext = createContext<(() => void) | undefined>(undefined)
const HostContext = createContext<SheetStepHost | null>(null)

/** The step host of the sheet around the caller, or null outside a sheet. */
export const useSheetHost = () => use(HostContext)

function useSheetOptions() {
  const options = use(OptionsContext)
  if (!options) throw new Error('The parts of a responsive dialog belong inside a ResponsiveDialog')
  return options
}

/** Dialog or drawer is decided at opening: changing later would draw the content anew and empty its fields. */
function useWideAtOpening(open: boolean) {
  const wideNow = useMinBreakpoint('medium')
  // Null means that nothing is held and the form follows the screen, as it does for a sheet that
  // is closed at first.
  const [held, setHeld] = useState({ open, wide: open ? wideNow : null })
  // Setting state while rendering makes React start over before it draws the children, so an
  // opening sheet never appears in the wrong form. Closing keeps the held form, because the sheet
  // is still visible while it slides away. Opened wide and then narrowed, it stays a dialog until
  // release sets null, and the next opening gives a drawer.
  if (held.open !== open) setHeld({ open, wide: open ? wideNow : held.wide })
  // Called after the opening animation too, where it must change nothing; hence the check of the
  // held state.
  const release = () => setHeld((held) => (held.open ? held : { open: false, wide: null }))
  return [held.wide ?? wideNow, release] as const
}

export interface ResponsiveDialogProps extends Omit<ModalRootProps, 'mayDismiss'> {
  /** False: Escape, an outside press and dragging do nothing. The back action still reaches `onOpenChange`. */
  dismissible?: boolean
}

function ResponsiveRoot({
  drawerType,
  dismissible = true,
  onOpenChangeComplete,
  modal,
  children,
  ...props
}: ResponsiveDialogProps & { drawerType: DrawerType }) {
  const [open, setOpen] = useOpenState(props)
  const [wide, releaseWidth] = useWideAtOpening(open)
  const [steps] = useState(createStepStack)
  // Null until the content has mounted and again after it is gone, so each use has to allow for
  // that.
  const handlers = useRef<DismissalHandlers>(null)
  const options = useMemo(() => ({ open, wide, dismissible, steps, handlers }), [open, wide, dismissible, steps])

  const goBack = () => {
    const step = steps.top()
    if (step) step.close()
    else setOpen(false)
  }
  // Without an open state given by the owner no back handling is registered. The handler's
  // argument is ignored, since going back may mean leaving a step and not closing the sheet.
  useDrawerBackHandler({ open, onOpenChange: goBack, drawerType, enabled: props.open === true })

  // True lets the sheet close, false keeps it open. With a step open the answer is false for every
  // reason, so a dismissal can take away at most the step.
  const mayDismiss = ({ reason, event }: Dismissal) => {
    const step = steps.top()
    switch (reason) {
      // Android's back gesture, which the browser hands to an open drawer instead of the history.
      case 'close-watcher':
        // This has already closed the step or the sheet, so the dismissal itself is refused. It
        // also works when the sheet is not dismissible.
        goBack()
        return false
      case 'escape-key':
        if (step) {
          // Marks the key press as answered, so that another sheet hearing the same event does not
          // close as well. The content's own Escape handler is not asked while a step is open.
          event.preventDefault()
          step.close()
        } else handlers.current?.onEscapeKeyDown?.(event)
        break
      case 'swipe':
        // Dragging is decided here alone; neither of the content's handlers is asked.
        return dismissible && !step
      default:
        handlers.current?.onInteractOutside?.(event)
    }
    // The handlers above are told even when a step or `dismissible` already keeps the sheet open.
    // If one of them prevents the event's default, that keeps it open too.
    return dismissible && !step && !event.defaultPrevented
  }

  const root: ModalRootProps = {
    open,
    modal,
    mayDismiss,
    onOpenChange: setOpen,
    onOpenChangeComplete: (opened) => {
      releaseWidth()
      onOpenChangeComplete?.(opened)
    },
    children,
  }
  // The empty host and close contexts cut this sheet off from one around it. Otherwise a title in
  // here could take over the close action of the outer header, and a step outside this sheet's
  // content would be drawn into the outer sheet.
  return (
    <OptionsContext value={options}>
      <HostContext value={null}>
        <HeaderCloseContext value={undefined}>
          {wide ? <Dialog {...root} /> : <Drawer {...root} dismissible={dismissible} />}
        </HeaderCloseContext>
      </HostContext>
    </OptionsContext>
  )
}

/** A centred dialog from 768 px, a bottom sheet below. With `open` given, the back action closes it. */
export function ResponsiveDialog(props: ResponsiveDialogProps) {
  return <ResponsiveRoot drawerType="drawer" {...props} />
}

/**
 * Differs from the plain one only in the type under which its back handling is registered.
 */
export function ResponsiveNestedDialog(props: ResponsiveDialogProps) {
  return <ResponsiveRoot drawerType="nested-drawer" {...props} />
}

/**
 * Follows the form that the root has chosen, so root and trigger come from the same primitive.
 * While the sheet is closed, that form changes with the screen.
 */
export function ResponsiveDialogTrigger(props: Omit<ComponentProps<typeof DialogTrigger>, 'handle'>) {
  return useSheetOptions().wide ? <DialogTrigger {...props} /> : <DrawerTrigger {...props} />
}

export function ResponsiveDialogClose(props: ComponentProps<typeof DialogClose>) {
  return useSheetOptions().wide ? <DialogClose {...props} /> : <DrawerClose {...props} />
}

/**
 * Puts headers first, footers last and the rest into one scrolling body, whatever order they were
 * written in: footer, text, header becomes header, body with the text, footer. Only direct
 * children are recognised; a header inside a fragment or another component scrolls with the body.
 */
function arrangeParts(children: ReactNode) {
  // This drops null and booleans, so a condition that yields nothing does not count as content and
  // leaves no empty body. It also gives the parts keys, which the rearranged lists need.
  const parts = Children.toArray(children)
  const ofType = (type: ElementType) => parts.filter((part) => isValidElement(part) && part.type === type)
  const headers = ofType(ResponsiveDialogHeader)
  const footers = ofType(ResponsiveDialogFooter)
  const body = parts.filter((part) => !headers.includes(part) && !footers.includes(part))
  return (
    <>
      {headers}
      {body.length > 0 && <ResponsiveDialogBody>{body}</ResponsiveDialogBody>}
      {footers}
    </>
  )
}

export interface ResponsiveDialogContentProps extends Omit<DialogContentProps, 'style'>, DismissalHandlers {
  /** False: the children are drawn as they are, without a scrolling body around them. */
  scrollable?: boolean
  style?: ComponentProps<'div'>['style']
}

export function ResponsiveDialogContent({
  scrollable = true,
  showCloseButton = false,
  onEscapeKeyDown,
  onInteractOutside,
  className,
  children,
  ...props
}: ResponsiveDialogContentProps) {
  const { wide, dismissible, steps, handlers } = useSheetOptions()
  // State, so that the steps are drawn as soon as the element is there; a ref would not cause
  // that.
  const [target, setTarget] = useState<HTMLElement | null>(null)
  // Has to stay the same object between renders. Each step's effect depends on it, and a new one
  // would take the step off the stack, put it back and move the focus each time.
  const host = useMemo(() => ({ target, push: steps.push, remove: steps.remove }), [target, steps])
  // Runs after every render, so the root always calls the newest handlers.
  useImperativeHandle(handlers, () => ({ onEscapeKeyDown, onInteractOutside }))

  const parts = (
    <HostContext value={host}>
      {scrollable ? arrangeParts(children) : children}
      <div
        ref={setTarget}
        data-slot="sheet-step"
        className="flex min-h-0 flex-auto flex-col empty:hidden large-text:max-md:shrink-0"
      />
    </HostContext>
  )
  // The stack sets `data-step-open` on the dialog element, and the classes then hide everything
  // but the step area. The covered content stays mounted, so its fields keep what was typed. In
  // the drawer the parts lie one element deeper, which is why its selector is longer.
  // `showCloseButton` has an effect in the dialog only.
  return wide ? (
    <DialogContent
      showCloseButton={showCloseButton}
      className={cn(
        'max-h-[min(90dvh,100dvh-0.5rem)] gap-0 overflow-clip px-0 pt-3 pb-4 [--sheet-inset:1.5rem] sm:max-w-lg',
        '[&[data-step-open]>:not([data-slot=sheet-step])]:hidden',
        className,
      )}
      {...props}
    >
      {parts}
    </DialogContent>
  ) : (
    <DrawerContent
      className={cn(
        'pb-[max(1.25rem,env(safe-area-inset-bottom))] [--sheet-inset:1.25rem]',
        '[&[data-step-open]>[data-slot=drawer-parts]>:not([data-slot=sheet-step])]:hidden',
        // It keeps its room, so that the title does not jump at the first letter typed into a guarded form.
        !dismissible && '*:data-[slot=drawer-handle]:invisible',
        className,
      )}
      {...props}
    >
      {parts}
    </DrawerContent>
  )
}

/**
 * Shared by the sheet's header and a step's, so that the title keeps its place when a step covers
 * the content. The inset comes from a variable that the content sets for each form.
 */
const HEADER_CLASSES = 'flex shrink-0 flex-col gap-1 px-(--sheet-inset) pt-3 pb-2'

export function ResponsiveDialogHeader({
  onClose,
  className,
  ...props
}: ComponentProps<'div'> & { onClose?: () => void }) {
  // A header without its own action passes on the one from a header around it.
  const inheritedClose = use(HeaderCloseContext)
  return (
    <HeaderCloseContext value={onClose ?? inheritedClose}>
      <div data-slot="sheet-header" className={cn(HEADER_CLASSES, className)} {...props} />
    </HeaderCloseContext>
  )
}

export function ResponsiveDialogTitle({
  onClose,
  className,
  ...props
}: ComponentProps<typeof DialogTitle> & { onClose?: () => void }) {
  const { wide, dismissible } = useSheetOptions()
  const headerClose = use(HeaderCloseContext)
  // The title's own action wins over the header's. Either one shows a close button even on a sheet
  // that is not dismissible; without one, only a dismissible sheet gets a button.
  const close = onClose ?? headerClose
  const Title = wide ? DialogTitle : DrawerTitle
  return (
    <div className="flex min-h-9 w-full items-start gap-3">
      <Title className={cn('min-w-0 flex-1 pt-0.5', className)} {...props} />
      {close && <CloseButton onClick={() => close()} />}
      {!close && dismissible && (
        <ResponsiveDialogClose asChild>
          <CloseButton />
        </ResponsiveDialogClose>
      )}
    </div>
  )
}

export function ResponsiveDialogDescription(props: ComponentProps<typeof DialogDescription>) {
  return useSheetOptions().wide ? <DialogDescription {...props} /> : <DrawerDescription {...props} />
}

/** A long text without any control can only be scrolled by keyboard if its box takes the focus. */
function focusableWhileOverflowing(body: HTMLDivElement | null) {
  if (!body) return
  const observer = new ResizeObserver(() => {
    const overflows = body.scrollHeight > body.clientHeight
    if (overflows && !body.querySelector('a[href], button, input, select, textarea')) body.tabIndex = 0
    else body.removeAttribute('tabindex')
  })
  // The observer reports once as soon as it starts, which covers a text that is too long from the
  // beginning. Later size changes of the box add the tab stop or take it away again.
  observer.observe(body)
  return () => observer.disconnect()
}

export function ResponsiveDialogBody({ className, ref, ...props }: ComponentProps<'div'>) {
  // A new ref function on each render would make React detach and attach it again, restarting the
  // observer each time.
  const bodyRef = useMemo(() => mergeRefs(ref, focusableWhileOverflowing), [ref])
  return (
    <div
      ref={bodyRef}
      className={cn(
        'focus-inset min-h-0 flex-auto scroll-py-4 overflow-x-hidden overflow-y-auto overscroll-contain px-(--sheet-inset) py-2 empty:hidden',
        // There the whole sheet scrolls.
        'large-text:max-md:shrink-0 large-text:max-md:overflow-visible',
        // A body inside the one that the content builds is already inset.
        '*:[--sheet-inset:0px]',
        className,
      )}
      {...props}
    />
  )
}

export function ResponsiveDialogFooter({ className, ...props }: ComponentProps<'div'>) {
  const { wide } = useSheetOptions()
  return (
    <div
      data-slot="sheet-footer"
      className={cn(
        'flex shrink-0 gap-2 px-(--sheet-inset) pt-4 pb-2',
        wide ? 'flex-row *:min-w-32' : 'flex-col',
        MAIN_BUTTON_FIRST_CLASSES,
        className,
      )}
      {...props}
    />
  )
}

export interface ResponsiveDialogStepProps {
  open: boolean
  /**
   * Called by the back button, Escape and the back action. The step does not close itself: it
   * stays until the owner sets `open` to false.
   */
  onBack: () => void
  title: ReactNode
  description?: ReactNode
  footer?: ReactNode
  /**
   * False: there is no back button, and Escape and the back action leave the step where it is, as
   * well as the sheet below it.
   */
  canGoBack?: boolean
  children?: ReactNode
}

/** A page that takes the place of the open sheet's content until it is left. Outside a sheet it draws nothing. */
export function ResponsiveDialogStep({ open, ...props }: ResponsiveDialogStepProps) {
  const host = useSheetHost()
  // A portal keeps the React context, so a step inside another step finds the same host. Both
  // pages then lie side by side in one area, and the stack shows only the newest.
  return open && host?.target ? createPortal(<StepPage host={host} {...props} />, host.target) : null
}

function StepPage({
  host,
  onBack,
  title,
  description,
  footer,
  canGoBack = true,
  children,
}: Omit<ResponsiveDialogStepProps, 'open'> & { host: SheetStepHost }) {
  const sheet = useSheetOptions()
  // The page is mounted only while its step is open, so it counts as open from the first render.
  const id = useOpeningOrder(true)
  // Read during the first render, before the heading takes the focus, and kept for the way back.
  const [opener] = useState(() => document.activeElement)
  const page = useRef<HTMLDivElement>(null)
  const heading = useRef<HTMLHeadingElement>(null)

  // Follows the sheet's state as well as its own, so a closing sheet gives up the entry while the
  // page is still sliding away with it.
  useDrawerBackHandler({
    open: sheet.open,
    // A step on top of this one that may not go back has no entry, but it still answers first.
    onOpenChange: () => sheet.steps.top()?.close(),
    drawerType: 'nested-drawer',
    enabled: canGoBack,
  })

  // The stack keeps this function for as long as the page is open. As an effect event it still
  // sees the newest `onBack` and `canGoBack`, without a new push on every render.
  const close = useEffectEvent(() => {
    if (canGoBack) onBack()
  })
  useLayoutEffect(() => {
    if (!page.current) return
    host.push({ id, close, page: page.current })
    // A field in the page that has already taken the focus keeps it. Otherwise it goes to the
    // heading, because the control that opened the step is now hidden.
    if (!page.current.contains(document.activeElement)) heading.current?.focus({ preventScroll: true })
    return () => {
      // Has to come before the focus moves: until the step is off the stack, the opener is hidden
      // and cannot take the focus.
      host.remove(id)
      if (opener instanceof HTMLElement) opener.focus({ preventScroll: true })
    }
  }, [host, id, opener])

  // The page lies elsewhere in the document, but React would still pass its submit event up to a
  // form written around the step.
  return (
    <div
      ref={page}
      onSubmit={keepSubmitInside}
      className="flex min-h-0 flex-auto flex-col transition-opacity duration-base starting:opacity-0"
    >
      <div className={cn(HEADER_CLASSES, 'flex-row items-start gap-3')}>
        {canGoBack && (
          <Button
            type="button"
            variant="outline"
            size="icon-sm"
            aria-label={OVERLAY_COPY.back}
            onClick={() => onBack()}
          >
            <ArrowRightIcon strokeWidth={2} />
          </Button>
        )}
        <h2 ref={heading} tabIndex={-1} className={cn(TITLE_CLASSES, 'min-h-9 min-w-0 flex-1 pt-0.5 outline-none')}>
          {title}
        </h2>
      </div>
      {(description || children) && (
        <ResponsiveDialogBody>
          {description && <div className="text-body text-ink-2 not-last:mb-4">{description}</div>}
          {children}
        </ResponsiveDialogBody>
      )}
      {footer && <ResponsiveDialogFooter>{footer}</ResponsiveDialogFooter>}
    </div>
  )
}
