/*
 * Drawer with the details of an automation, or of a template that can be added. `variant` together
 * with the matching `automation` or `template` decides the body and footer, and both bodies fetch
 * an SMS preview through the same hook. The drawer changes nothing itself: switching, removing and
 * adding are passed to the caller's callbacks, and the new state comes back through props.
 */
import { History, Plus } from 'lucide-react'
import { type ReactNode, useDeferredValue } from 'react'
import { Link } from '@/core/router'
import { Button } from '@/kit/actions/button'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { SwitchRow } from '@/kit/lists/switch-row'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogDescription,
  ResponsiveDialogFooter,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import { useHeldWhileClosed } from '@/kit/overlays/use-held-while-closed'
import type { Automation, AutomationTemplate } from '../automation'
import { formatStats30dLine, isAutomationRemovable } from '../automation-display'
import { ROLE_LIMITED_COPY } from '../automation-labels'
import { DRAWER_COPY } from './manage-copy'
import { SmsPreview } from './sms-preview'
import { useAutomationPreview } from './use-automation-preview'

/**
 * One set of props for all variants, so a missing one has to be harmless. Texts left undefined
 * fall back to defaults in the bodies.
 */
interface Details {
  /**
   * With 'always-on' neither body nor footer is drawn, only the title, the description and
   * `children`.
   */
  variant: 'always-on' | 'configurable' | 'template'
  title?: string
  description?: string
  workspaceId?: string | null
  automation?: Automation
  template?: AutomationTemplate
  isRoleLimited?: boolean
  isCreating?: boolean
  isRemoving?: boolean
  onToggle?: (value: boolean) => void
  onRemove?: () => void
  onAdd?: () => void
  /**
   * Without it the row leading to the runs is left out.
   */
  runsHref?: string
  /** Stands between the switch and the preview. */
  configSection?: ReactNode
  note?: string
  switchLabel?: string
  /**
   * Both texts are required, since `SwitchHelp` lays out the two at once to keep its height.
   */
  switchHelp?: { on: string; off: string }
  smsLabel?: string
  runsLabel?: string
  roleLimitedCopy?: string
  /** Takes the place of the 30-day line, also when it is null. */
  statsLine?: string | null
  previewRevision?: number | string
  children?: ReactNode
}

interface AutomationDetailDrawerProps extends Details {
  open: boolean
  onOpenChange: (open: boolean) => void
}

export function AutomationDetailDrawer({ open, onOpenChange, ...given }: AutomationDetailDrawerProps) {
  // Content is read from the held copy, so a caller may clear its props on closing without
  // emptying the drawer in view. The footer buttons call `given` instead and so run the handlers
  // of the current render.
  const details = useHeldWhileClosed(open, given)
  const { variant, automation, template, isRoleLimited, isCreating } = details
  // Holds the automation itself and not `true`, or a falsy value when either part is missing.
  const isConfigurable = variant === 'configurable' && automation
  // The sheet sets out with its title; drawn with it, all the rest would hold it back on a slow phone.
  const isBodyDue = useDeferredValue(open) || !open

  // When `open` turns true the deferred value is still false for one render, and a block of fixed
  // height stands in for the body. On closing, `!open` keeps the body drawn, so it does not shrink
  // to that block on the way out.
  return (
    <ResponsiveDialog open={open} onOpenChange={onOpenChange}>
      <ResponsiveDialogContent>
        <ResponsiveDialogHeader>
          <ResponsiveDialogTitle>{details.title}</ResponsiveDialogTitle>
          <ResponsiveDialogDescription>{details.description}</ResponsiveDialogDescription>
        </ResponsiveDialogHeader>
        {isConfigurable &&
          (isBodyDue ? <AutomationBody {...details} automation={automation} /> : <div className="h-100" />)}
        {variant === 'template' && template && <TemplateBody {...details} template={template} />}
        {isConfigurable && isAutomationRemovable(automation) && (
          <ResponsiveDialogFooter>
            <Button variant="destructive" busy={details.isRemoving} disabled={isRoleLimited} onClick={given.onRemove}>
              {DRAWER_COPY.remove}
            </Button>
          </ResponsiveDialogFooter>
        )}
        {variant === 'template' && (
          <ResponsiveDialogFooter>
            <Button busy={isCreating} disabled={isRoleLimited} onClick={given.onAdd}>
              <Plus data-icon="inline-start" />
              {isCreating ? DRAWER_COPY.adding : DRAWER_COPY.add}
            </Button>
            <Button variant="neutral" onClick={() => onOpenChange(false)}>
              {DRAWER_COPY.cancel}
            </Button>
          </ResponsiveDialogFooter>
        )}
        {details.children}
      </ResponsiveDialogContent>
    </ResponsiveDialog>
  )
}

/**
 * Falsy children are returned as they are and draw no paragraph. Callers rely on this for a null
 * `statsLine` and for `isRoleLimited && roleLimitedCopy`, which would otherwise leave empty gaps.
 */
const Note = ({ children }: { children: ReactNode }) =>
  children && <p className="text-body-sm text-ink-2">{children}</p>

/** As high as the longer text: a sheet grows upwards, so a changing height would move the switch from under the finger. */
function SwitchHelp({ on, off, isOn }: { on: string; off: string; isOn: boolean }) {
  // Both texts share one grid cell, which takes the height of the taller. `invisible` hides the
  // other text but keeps its space; removing it from the layout would undo this.
  return (
    <span className="grid *:col-start-1 *:row-start-1">
      <span>{isOn ? on : off}</span>
      <span className="invisible">{isOn ? off : on}</span>
    </span>
  )
}

function AutomationBody({ automation, ...details }: Details & { automation: Automation }) {
  const { id, isEnabled, display, stats30d } = automation
  // Defaults step in for undefined only. A `statsLine` of null therefore stays null and hides the
  // line. An automation without `display` gets the help text meant for customers.
  const {
    isRoleLimited,
    runsHref,
    switchLabel = DRAWER_COPY.switchLabel,
    switchHelp = display?.group === 'owner' ? DRAWER_COPY.ownerHelp : DRAWER_COPY.customerHelp,
    smsLabel = DRAWER_COPY.smsText,
    runsLabel = DRAWER_COPY.runs,
    roleLimitedCopy = ROLE_LIMITED_COPY,
    statsLine = formatStats30dLine(stats30d),
  } = details
  // `kind` tells the hook whether the id belongs to an automation or to a template; `TemplateBody`
  // calls it with the other one.
  const preview = useAutomationPreview(details.workspaceId, { kind: 'automation', id }, true, details.previewRevision)

  return (
    <div className="flex flex-col gap-5">
      <ListGroup>
        <SwitchRow
          title={switchLabel}
          help={isRoleLimited ? roleLimitedCopy : <SwitchHelp {...switchHelp} isOn={isEnabled} />}
          checked={isEnabled}
          disabled={isRoleLimited}
          onCheckedChange={(value) => details.onToggle?.(value)}
        />
      </ListGroup>
      {details.configSection}
      <SmsPreview caption={smsLabel} {...preview} />
      <Note>{details.note}</Note>
      <Note>{statsLine}</Note>
      {runsHref && (
        <ListGroup>
          <ListRow asChild leading={<History />} title={runsLabel}>
            <Link href={runsHref} />
          </ListRow>
        </ListGroup>
      )}
    </div>
  )
}

function TemplateBody({ template: { id, display }, ...details }: Details & { template: AutomationTemplate }) {
  // The caption says who receives the message; without a `display` group it is taken to be the
  // customer.
  const {
    smsLabel = display?.group === 'owner' ? DRAWER_COPY.smsToOwner : DRAWER_COPY.smsToCustomer,
    roleLimitedCopy = ROLE_LIMITED_COPY,
  } = details
  const preview = useAutomationPreview(details.workspaceId, { kind: 'template', id }, true, details.previewRevision)

  // There is no switch here whose help could explain a limited role, so that text gets a note of
  // its own at the end.
  return (
    <div className="flex flex-col gap-5">
      {details.configSection}
      <SmsPreview caption={smsLabel} withMonthlyEstimate {...preview} />
      <Note>{details.note}</Note>
      <Note>{details.isRoleLimited && roleLimitedCopy}</Note>
    </div>
  )
}
