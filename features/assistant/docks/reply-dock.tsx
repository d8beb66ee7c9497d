import { AnimatePresence } from 'motion/react'
import { type ReactNode, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'
import { track } from '@/core/telemetry/tracker'
import { cn } from '@/kit/foundation/cn'
import type { CtaButton } from '../model/cta-part'
import type { LocationAnswer } from '../model/location-request'
import { planDockMode } from '../model/plan-rules'
import type { PlanView } from '../model/plan-view'
import type { QuestionnaireAnswer } from '../model/question-answers'
import { PlanTextButton } from '../plans/plan-text-button'
import { ConversationMotion } from '../thread/conversation-motion'
import { DeviceSetupDock } from './device-setup-dock'
import { REPLY_DOCK_COPY } from './dock-copy'
import { LocationDock } from './location-dock'
import { type OfferedParts, type OpenDock, openDockOf } from './open-dock'
import { PhotoDock } from './photo-dock'
import { PlanDock } from './plan-dock'
import { QuestionDock } from './question-dock'
import { ReadyCtaDock } from './ready-cta-dock'

const BOTTOM_ROW = 'flex min-h-0 flex-col px-4 pt-2 pb-[max(0.75rem,env(safe-area-inset-bottom))]'

export interface DockedCardOptions {
  actionsInBar: boolean
  actionsTarget: HTMLElement | null
  /** To be called before the card's own edit handler: it brings the composer back. */
  onEdit: () => void
}

export interface ReplyDockProps extends OfferedParts {
  dockPlan?: PlanView | null
  renderPlanCard: (plan: PlanView, options: DockedCardOptions) => ReactNode
  onAnswer: (text: string, answers?: QuestionnaireAnswer) => void
  /** Null brings the skipped part back. */
  onSkipQuestions: (partId: string | null) => void
  onLocation?: (answer: LocationAnswer) => void
  onSkipLocation?: (partId: string | null) => void
  onDeviceSetup?: (text: string) => void
  onPhoto?: (text: string) => void
  onReadyCta?: (button: CtaButton) => void
  desktop?: boolean
  mapAvailable?: boolean
  /** A message is on its way, or the assistant is going on after a plan. */
  isSending: boolean
  autoFocus?: boolean
  composer: ReactNode
  onFocusComposer: () => void
  surface?: 'panel' | 'page' | 'onboarding'
  className?: string
}

/** A part that nobody would take the answer of is not asked. */
const answerable = (props: ReplyDockProps): OfferedParts => ({
  ...props,
  locationPart: props.onLocation && props.locationPart,
  deviceSetupPart: props.onDeviceSetup && props.deviceSetupPart,
  photoPart: props.onPhoto && props.photoPart,
  readyCta: props.onReadyCta && props.readyCta,
})

function PartDock({ dock, ...props }: ReplyDockProps & { dock: OpenDock }) {
  const { autoFocus, surface, onFocusComposer } = props
  const topic = dock.kind === 'question' && dock.part.questions[0]?.header
  const record = (event: string) =>
    track(event, { dock: dock.kind, ...(topic && { topic }), ...(surface && { surface }) })

  const recordShown = useEffectEvent(() => record('dock_shown'))
  useEffect(() => recordShown(), [])

  const answering =
    <Answer extends unknown[]>(send?: (...answer: Answer) => void) =>
    (...answer: Answer) => {
      record('dock_answered')
      send?.(...answer)
      // The dock goes, and with it the focus. On a phone the composer would raise the keyboard over the reply.
      if (autoFocus && dock.kind !== 'ready') onFocusComposer()
    }

  const skipping = (remember?: (partId: string) => void) => () => {
    record('dock_skipped')
    remember?.(dock.part.id)
    onFocusComposer()
  }

  switch (dock.kind) {
    case 'location':
      return (
        <LocationDock
          part={dock.part}
          autoFocus={autoFocus}
          desktop={props.desktop}
          mapAvailable={props.mapAvailable}
          onSubmit={answering(props.onLocation)}
          onSkip={skipping(props.onSkipLocation)}
        />
      )
    case 'app':
      return <DeviceSetupDock part={dock.part} autoFocus={autoFocus} onSubmit={answering(props.onDeviceSetup)} />
    case 'photo':
      return <PhotoDock part={dock.part} autoFocus={autoFocus} onSubmit={answering(props.onPhoto)} />
    case 'question':
      return (
        <QuestionDock
          part={dock.part}
          autoFocus={autoFocus}
          onSubmit={answering(props.onAnswer)}
          onSkip={skipping(props.onSkipQuestions)}
        />
      )
    case 'ready':
      return <ReadyCtaDock button={dock.part.button} onPress={answering(props.onReadyCta)} />
  }
}

/** The way back to a part that the owner has put off. */
function backToSkipped(props: ReplyDockProps) {
  const { locationPart, skippedLocationId, questionPart, skippedPartId } = props
  if (locationPart && locationPart.id === skippedLocationId) return () => props.onSkipLocation?.(null)
  return questionPart && questionPart.id === skippedPartId ? () => props.onSkipQuestions(null) : null
}

/**
 * The approval bar takes the place of the composer, or of the way back to it. Their focus goes to the plan's heading,
 * never to its button: a space that was meant for the message would approve.
 */
function useFocusToPlan(showsBar: boolean) {
  const root = useRef<HTMLDivElement>(null)
  const focusPlan = () =>
    root.current?.querySelector<HTMLElement>('[data-phase=pending] h2')?.focus({ preventScroll: true })
  useLayoutEffect(() => {
    if (showsBar && root.current?.contains(document.activeElement) && document.activeElement?.closest('[hidden]'))
      focusPlan()
  }, [showsBar])
  return { root, focusPlan }
}

/** Below the thread: the plan that waits or runs, and under it whatever the owner answers with next. */
export function ReplyDock(props: ReplyDockProps) {
  const { dockPlan, renderPlanCard, isSending, composer, onFocusComposer, className } = props
  const [writingForPlan, setWritingForPlan] = useState<string | null>(null)
  const [bar, setBar] = useState<HTMLElement | null>(null)
  if (isSending && writingForPlan) setWritingForPlan(null)

  const dock = isSending ? null : openDockOf(answerable(props))
  const isFree = !isSending && !dock
  const waitingPlan = isFree && dockPlan && planDockMode(dockPlan) === 'pending' ? dockPlan : null
  const showsBar = waitingPlan !== null && waitingPlan.id !== writingForPlan
  const reopenSkipped = isFree && backToSkipped(props)
  const { root, focusPlan } = useFocusToPlan(showsBar)

  function backToApproval() {
    setWritingForPlan(null)
    focusPlan()
  }

  return (
    <div ref={root} data-slot="reply-dock" className={cn('flex min-h-0 flex-col', className)}>
      <ConversationMotion>
        <AnimatePresence mode="wait" initial={false}>
          {dockPlan && (
            <PlanDock
              key={dockPlan.id}
              plan={dockPlan}
              card={renderPlanCard(dockPlan, {
                actionsInBar: showsBar && bar !== null,
                actionsTarget: showsBar ? bar : null,
                onEdit: () => setWritingForPlan(dockPlan.id),
              })}
              className="px-4 pt-2"
              onFocusLost={onFocusComposer}
            />
          )}
        </AnimatePresence>
      </ConversationMotion>
      {dock && (
        <div className={BOTTOM_ROW}>
          <PartDock key={`${dock.kind}:${dock.part.id}`} dock={dock} {...props} />
        </div>
      )}
      {/* A bar for each plan: the card of the one before may still be fading out with its buttons. */}
      {showsBar && (
        <div key={waitingPlan.id} ref={setBar} data-slot="approval-bar" className={cn(BOTTOM_ROW, 'shrink-0')} />
      )}
      {!showsBar && (reopenSkipped || waitingPlan) && (
        <PlanTextButton className="mx-6 shrink-0 self-start" onClick={reopenSkipped || backToApproval}>
          {reopenSkipped ? REPLY_DOCK_COPY.back : REPLY_DOCK_COPY.backToApproval}
        </PlanTextButton>
      )}
      {/* Hidden, not removed: it keeps its text and its photo. */}
      <div hidden={showsBar || dock !== null} className="shrink-0">
        {composer}
      </div>
    </div>
  )
}
