/*
 * Lays out the current rules as grouped rows: the main ones, what customers get to see, and finer
 * ones behind a toggle. Rows only display a value from the view and ask the editor to open the
 * matching sheet, or link to another page. The switch for customer notes is the exception and
 * saves at once. Without the right to edit, the sheet rows for rules lose their open handler.
 */
import { ChevronDown } from 'lucide-react'
import { useId } from 'react'
import { ON_OFF_LABELS } from '@/core/shared-copy'
import { DEPOSIT_SETTINGS_PATH } from '@/features/payments/payment-settings-paths'
import { Button } from '@/kit/actions/button'
import { cn } from '@/kit/foundation/cn'
import { ListGroup } from '@/kit/lists/list-group'
import { SwitchRow } from '@/kit/lists/switch-row'
import { RuleRow } from '@/shell/base/sheets/rule-row'
import type { BookingRulesView } from '../booking-rules'
import { APPROVAL_TITLES, POLICY_NOTE_COPY, RULE_TITLES, RULES_COPY } from '../booking-rules-copy'
import { POLICY_NOTE_PATH } from '../booking-rules-paths'
import {
  AUDIENCE_TITLES,
  approvalTimeoutLabel,
  bufferLabel,
  cancelDeadlineLabel,
  dailyCapLabel,
  horizonLabel,
  maxGapLabel,
  maxOpenLabel,
  minNoticeLabel,
  noShowValue,
  slotStepLabel,
} from '../rule-vocabulary'
import type { RulesEditor, SheetKey } from './use-rules-editor'

interface GroupProps {
  view: BookingRulesView
  editor: RulesEditor
}

/**
 * Takes the editor once and returns a function that gives the props shared by the rows that open a
 * sheet. The same key finds the title, the sheet to open and the busy mark, so a row is busy only
 * while a save under its own key runs. An undefined onOpen leaves the row as plain display.
 */
const sheetRowsOf =
  ({ mayEdit, busyKey, openSheet }: RulesEditor) =>
  (key: SheetKey) => ({
    title: RULE_TITLES[key],
    busy: busyKey === key,
    onOpen: mayEdit ? () => openSheet(key) : undefined,
  })

export function MainRules({ view: { rules, approval }, editor }: GroupProps) {
  const rowOf = sheetRowsOf(editor)
  // The deadline means something only if customers may cancel or reschedule themselves. With both
  // off the row says by phone, whatever freeCancelUntilHours still holds.
  const hasSelfService = rules.selfCancelEnabled || rules.selfRescheduleEnabled
  return (
    <ListGroup>
      <RuleRow {...rowOf('onlineAudience')} value={AUDIENCE_TITLES[rules.onlineAudience]} />
      <RuleRow {...rowOf('approval')} value={APPROVAL_TITLES[approval]} />
      <RuleRow {...rowOf('minNoticeMinutes')} value={minNoticeLabel(rules.minNoticeMinutes)} />
      <RuleRow {...rowOf('horizonDays')} value={horizonLabel(rules.horizonDays)} />
      <RuleRow
        {...rowOf('selfService')}
        value={hasSelfService ? cancelDeadlineLabel(rules.freeCancelUntilHours) : RULES_COPY.byPhone}
      />
    </ListGroup>
  )
}

/**
 * The preview opens without a look at mayEdit, since it only shows text, and its row is left out
 * when there are no lines. The note row links to its own page for those who may edit.
 */
export function WhatCustomersSee({ view, editor }: GroupProps) {
  return (
    <ListGroup title={RULES_COPY.customerGroup}>
      {view.policyPreview.length > 0 && (
        <RuleRow title={RULE_TITLES.preview} value={RULES_COPY.preview} onOpen={() => editor.openSheet('preview')} />
      )}
      <RuleRow
        title={POLICY_NOTE_COPY.title}
        value={view.rules.policyNote ? RULES_COPY.noteWritten : RULES_COPY.noteMissing}
        href={editor.mayEdit ? POLICY_NOTE_PATH : undefined}
      />
    </ListGroup>
  )
}

/**
 * The open state comes from the parent; this only draws the toggle and the region. What remains in
 * group after the two props are taken out is passed on to FineRules.
 */
export function MoreRules({ expanded, onToggle, ...group }: GroupProps & { expanded: boolean; onToggle: () => void }) {
  // Links the button to the region through aria-controls. The region is hidden and not unmounted
  // while collapsed, so the id always has an element to point to.
  const regionId = useId()
  return (
    <div className="flex flex-col gap-2">
      <Button
        type="button"
        variant="text"
        className="self-start aria-expanded:not-hover:bg-transparent"
        aria-expanded={expanded}
        aria-controls={regionId}
        onClick={onToggle}
      >
        {expanded ? RULES_COPY.less : RULES_COPY.more}
        <ChevronDown
          data-icon="inline-end"
          className={cn('motion-safe:transition-transform', expanded && 'rotate-180')}
        />
      </Button>
      <div id={regionId} hidden={!expanded} className="flex flex-col gap-3">
        <FineRules {...group} />
        <p className="px-4 text-caption text-ink-2">{RULES_COPY.oneCustomer}</p>
      </div>
    </div>
  )
}

/**
 * The timeout row is dropped under 'always_auto', where no booking waits for approval. An enabled
 * deposit shows its summary, or the plain label for on when that is empty.
 */
function FineRules({ view: { rules, approval, deposit }, editor }: GroupProps) {
  const rowOf = sheetRowsOf(editor)
  // The switch reflects the saved rule and not a local state, so it changes when the view does. It
  // is disabled during any save, because the editor would turn a second one down.
  const takesNotes = rules.customerNoteMode === 'optional'
  return (
    <ListGroup>
      {approval !== 'always_auto' && (
        <RuleRow {...rowOf('approvalTimeoutMinutes')} value={approvalTimeoutLabel(rules.approvalTimeoutMinutes)} />
      )}
      <RuleRow {...rowOf('slotStepMinutes')} value={slotStepLabel(rules.slotStepMinutes)} />
      <RuleRow {...rowOf('bufferMinutes')} value={bufferLabel(rules.bufferMinutes)} />
      <RuleRow {...rowOf('maxGapMinutes')} value={maxGapLabel(rules.maxGapMinutes)} />
      <RuleRow {...rowOf('dailyOnlineCap')} value={dailyCapLabel(rules.dailyOnlineCap)} />
      <RuleRow {...rowOf('maxOpenPerCustomer')} value={maxOpenLabel(rules.maxOpenPerCustomer)} />
      <RuleRow {...rowOf('noShow')} value={noShowValue(rules.noShowThreshold, rules.noShowAction)} />
      <SwitchRow
        title={RULES_COPY.customerNote}
        help={takesNotes ? RULES_COPY.customerNoteOn : RULES_COPY.customerNoteOff}
        disabled={!editor.mayEdit || editor.saving}
        checked={takesNotes}
        onCheckedChange={(on) => editor.saveRule('customerNoteMode', { customerNoteMode: on ? 'optional' : 'off' })}
      />
      <RuleRow
        title={RULES_COPY.deposit}
        value={deposit.enabled ? deposit.summary || ON_OFF_LABELS.on : ON_OFF_LABELS.off}
        href={DEPOSIT_SETTINGS_PATH}
      />
    </ListGroup>
  )
}
