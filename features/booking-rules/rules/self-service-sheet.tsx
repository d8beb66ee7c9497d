/*
 * Edits whether customers may cancel or reschedule on their own, and until when. The three values
 * form one working copy that the switches and the deadline tiles change; nothing is written before
 * Save. A successful save closes the sheet, a failed one leaves it open with the edits.
 */
import { sameJson } from '@/core/same-json'
import { ChoiceGroup, ChoiceTile } from '@/kit/forms/choice-group'
import { Field, FieldDescription, FieldTitle } from '@/kit/forms/field'
import { ListGroup } from '@/kit/lists/list-group'
import { SwitchRow } from '@/kit/lists/switch-row'
import { RuleSheet, RuleSheetActions, type SheetState } from '@/shell/base/sheets/rule-sheet'
import { useWorkingCopy } from '@/shell/base/sheets/use-working-copy'
import type { BookingRules } from '../booking-rules'
import { RULE_DESCRIPTIONS, RULE_TITLES, SELF_SERVICE_COPY } from '../booking-rules-copy'
import { freeCancelLabel } from '../rule-vocabulary'

/**
 * These three are saved together, since the one deadline applies to both switches.
 */
type SelfService = Pick<BookingRules, 'selfCancelEnabled' | 'selfRescheduleEnabled' | 'freeCancelUntilHours'>

interface SelfServiceSheetProps extends SheetState {
  value: SelfService
  /**
   * Plain numbers without a null entry, so String and Number are enough to carry them through the
   * choice group, which works with strings.
   */
  hourOptions: number[]
  onSave: (value: SelfService) => Promise<boolean>
}

export function SelfServiceSheet({ value, hourOptions, onSave, ...sheet }: SelfServiceSheetProps) {
  const { open, saving, onClose } = sheet
  // Each change replaces the whole copy through a spread, so value stays untouched and can still
  // be compared with it.
  const [copy, setCopy] = useWorkingCopy(open, value)

  async function save() {
    // All three values are sent, also those that didn't change. With both switches off the
    // deadline is still part of the copy and is saved as it stands.
    if (await onSave(copy)) onClose()
  }

  // Dirty is worked out by comparing the copy with value and not by noting edits, so a switch
  // turned on and off again counts as unchanged. The deadline shows as soon as one switch is on;
  // hiding it doesn't clear it, so the former choice is back when a switch is turned on again.
  return (
    <RuleSheet
      {...sheet}
      title={RULE_TITLES.selfService}
      description={RULE_DESCRIPTIONS.selfService}
      dirty={!sameJson(copy, value)}
      footer={<RuleSheetActions saving={saving} onSave={save} />}
    >
      <ListGroup>
        <SwitchRow
          title={SELF_SERVICE_COPY.cancel}
          help={copy.selfCancelEnabled ? undefined : SELF_SERVICE_COPY.cancelOff}
          disabled={saving}
          checked={copy.selfCancelEnabled}
          onCheckedChange={(selfCancelEnabled) => setCopy({ ...copy, selfCancelEnabled })}
        />
        <SwitchRow
          title={SELF_SERVICE_COPY.reschedule}
          help={copy.selfRescheduleEnabled ? SELF_SERVICE_COPY.rescheduleOn : SELF_SERVICE_COPY.rescheduleOff}
          disabled={saving}
          checked={copy.selfRescheduleEnabled}
          onCheckedChange={(selfRescheduleEnabled) => setCopy({ ...copy, selfRescheduleEnabled })}
        />
      </ListGroup>
      {(copy.selfCancelEnabled || copy.selfRescheduleEnabled) && (
        <Field>
          <FieldTitle>{SELF_SERVICE_COPY.until}</FieldTitle>
          <ChoiceGroup
            aria-label={SELF_SERVICE_COPY.deadline}
            layout="grid"
            disabled={saving}
            value={String(copy.freeCancelUntilHours)}
            onValueChange={(hours) => setCopy({ ...copy, freeCancelUntilHours: Number(hours) })}
          >
            {hourOptions.map((hours) => (
              <ChoiceTile key={hours} value={String(hours)} label={freeCancelLabel(hours)} />
            ))}
          </ChoiceGroup>
          <FieldDescription>{SELF_SERVICE_COPY.alsoDeposit}</FieldDescription>
        </Field>
      )}
    </RuleSheet>
  )
}
