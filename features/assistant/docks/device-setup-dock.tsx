/*
 * Draws a dock with two steps, installing the app and switching notifications on, and reports how
 * they stand as one line of text. The step hooks hold the state and do the work, while the rows
 * map each state to a button, a hint or a done mark. Going on submits the summary of both
 * outcomes; the later button submits its own label through the same callback. Inside an in-app
 * browser neither step is offered, and a paragraph takes the place of the list.
 */
import { Check } from 'lucide-react'
import { type ReactNode, useId, useRef } from 'react'
import { IosInstallSteps } from '@/device/ios-install-steps'
import { Button } from '@/kit/actions/button'
import { cn } from '@/kit/foundation/cn'
import type { DeviceSetupPart } from '../model/device-setup-part'
import { faCount } from '../model/fa-count'
import { PlanTextButton } from '../plans/plan-text-button'
import { DEVICE_SETUP_LATER_TEXT, deviceSetupSummary, installOutcome, notificationOutcome } from './device-setup-steps'
import { DEVICE_SETUP_COPY as COPY, INSTALLED_LABEL } from './dock-copy'
import { DockFrame, DockHeading, useDockFocus } from './dock-frame'
import { type InstallStep, type NotificationStep, useInstallStep, useNotificationStep } from './use-device-setup'

interface SetupRowProps {
  number: number
  copy: { title: string; done: string }
  isDone: boolean
  action: ReactNode
  children: ReactNode
}

/**
 * The done text is written twice, once hidden from sight beside the title and once visible but
 * `aria-hidden`, so a screen reader says it a single time. Until the step is done, the action
 * stands in that last column. The box for the children disappears when they render nothing, so a
 * row without a hint leaves no gap.
 */
function SetupRow({ number, copy, isDone, action, children }: SetupRowProps) {
  return (
    <li className="grid grid-cols-[auto_1fr_auto] items-center gap-x-3 py-2.5">
      <span
        aria-hidden
        className={cn(
          'icons-4 my-0.5 grid size-8 place-items-center rounded-full font-semibold text-sm',
          isDone ? 'bg-success-soft text-success' : 'bg-sunken text-ink-2',
        )}
      >
        {isDone ? <Check /> : faCount(number)}
      </span>
      <p className="relative font-medium">
        {copy.title}
        {isDone && <span className="sr-only">: {copy.done}</span>}
      </p>
      {isDone ? (
        <span aria-hidden className="font-semibold text-caption text-success">
          {copy.done}
        </span>
      ) : (
        action
      )}
      <div className="col-span-2 col-start-2 text-caption text-ink-2 empty:hidden">{children}</div>
    </li>
  )
}

function InstallRow({ step, disabled }: { step: InstallStep; disabled: boolean }) {
  const { state, install } = step
  // Only these two states have something to run from a button. Each is also the key of its label
  // in `COPY.install`, so a state added here needs a label of the same name.
  const action = (state === 'native' || state === 'android-app') && (
    <Button type="button" variant="tonal" size="sm" busy={install.busy} disabled={disabled} onClick={install.run}>
      {COPY.install[state]}
    </Button>
  )
  // The link for marking the app as installed is missing only when the step is done or the browser
  // has its own prompt. With `android-app` it stands below the install button, so someone who
  // already has the app can say so.
  return (
    <SetupRow number={1} copy={COPY.install} isDone={state === 'done'} action={action}>
      {state === 'manual-ios' && <IosInstallSteps browser={step.iosBrowser} />}
      {state === 'manual-browser' && <p>{COPY.install.manual}</p>}
      {state !== 'done' && state !== 'native' && (
        <PlanTextButton disabled={disabled} className="text-ink" onClick={step.markInstalled}>
          {INSTALLED_LABEL}
        </PlanTextButton>
      )}
    </SetupRow>
  )
}

function NotificationRow({ step: { state, error, enable }, disabled }: { step: NotificationStep; disabled: boolean }) {
  // There is no button where a press cannot help: a denied permission has to be lifted in the
  // browser, and an unsupported one has nothing to switch on. While `checking` the button looks
  // busy, and for `ios-needs-install` it is visible but disabled, with the hint below it telling
  // what to do first.
  const action = state !== 'denied' && state !== 'unsupported' && (
    <Button
      type="button"
      variant="tonal"
      size="sm"
      busy={enable.busy || state === 'checking'}
      disabled={disabled || state !== 'available'}
      onClick={enable.run}
    >
      {COPY.notifications.enable}
    </Button>
  )
  // An error shows only in the `available` state, where the button can be pressed again. Once the
  // state moves on, to `denied` for instance, that state's own hint replaces it.
  return (
    <SetupRow number={2} copy={COPY.notifications} isDone={state === 'done'} action={action}>
      {(state === 'ios-needs-install' || state === 'denied') && <p>{COPY.notifications[state]}</p>}
      {state === 'unsupported' && <p className="text-ink-3">{COPY.notifications.unsupported}</p>}
      {state === 'available' && error && (
        <p role="alert" className="text-danger">
          {error}
        </p>
      )}
    </SetupRow>
  )
}

interface DeviceSetupDockProps {
  part: DeviceSetupPart
  disabled?: boolean
  autoFocus?: boolean
  onSubmit: (text: string) => void
  className?: string
}

/** Installing the app and switching notifications on. Neither step stands in the way of going on. */
export function DeviceSetupDock({ part, disabled = false, autoFocus, onSubmit, className }: DeviceSetupDockProps) {
  const dock = useRef<HTMLElement>(null)
  const headingId = useId()
  const install = useInstallStep()
  const notifications = useNotificationStep()
  const isInApp = install.state === 'in-app-browser'
  // The selector passes over buttons that are disabled, whether by the attribute or by
  // `aria-disabled`.
  useDockFocus(dock, autoFocus || null, 'button:enabled:not([aria-disabled])')

  // Inside an in-app browser both outcomes are `unsupported`, whatever the notification hook says,
  // since its row is not on screen. Elsewhere an installed app with notifications still
  // `available` gives `done` for the first and `later` for the second.
  const summary = deviceSetupSummary({
    app: installOutcome(install.state),
    notifications: isInApp ? 'unsupported' : notificationOutcome(notifications.state),
  })

  return (
    <DockFrame ref={dock} aria-labelledby={headingId} className={className}>
      <DockHeading id={headingId} caption={COPY.caption}>
        {(isInApp && install.inAppLine) || part.promptFa}
      </DockHeading>
      {isInApp ? (
        <p className="text-body-sm text-ink-2">{COPY.inApp}</p>
      ) : (
        <ol aria-live="polite" className="-my-1 divide-y">
          <InstallRow step={install} disabled={disabled} />
          <NotificationRow step={notifications} disabled={disabled} />
        </ol>
      )}
      <div className="flex gap-2 large-text:flex-col">
        <Button type="button" disabled={disabled} className="flex-1" onClick={() => onSubmit(summary)}>
          {COPY.proceed}
        </Button>
        {!isInApp && (
          <Button type="button" variant="text" disabled={disabled} onClick={() => onSubmit(DEVICE_SETUP_LATER_TEXT)}>
            {DEVICE_SETUP_LATER_TEXT}
          </Button>
        )}
      </div>
    </DockFrame>
  )
}
