/*
 * Edits the no-show rule, a threshold and the action that follows it, as one unit. Choices change
 * only a working copy; Save checks that a threshold comes with an action, hands both to onSave and
 * closes the sheet on success. The action part shows only while a threshold is chosen.
 */
import { useId } from 'react'
import { ChoiceGroup, ChoiceTile } from '@/kit/forms/choice-group'
import { Field, FieldError, FieldTitle } from '@/kit/forms/field'
import { bringIntoView } from '@/kit/foundation/bring-into-view'
import { decodeNumberChoice, encodeChoice } from '@/shell/base/sheets/choice'
import { RuleSheet, RuleSheetActions, type SheetState } from '@/shell/base/sheets/rule-sheet'
import { useWorkingCopy } from '@/shell/base/sheets/use-working-copy'
import { NO_SHOW_ACTIONS, type NoShowAction } from '../booking-rules'
import { NO_SHOW_COPY, RULE_DESCRIPTIONS, RULE_TITLES } from '../booking-rules-copy'
import { NO_SHOW_ACTION_HELP, NO_SHOW_ACTION_TITLES, noShowThresholdLabel } from '../rule-vocabulary'

interface NoShowSheetProps extends SheetState {
  threshold: number | null
  action: NoShowAction | null
  /**
   * A null entry is the choice that turns the rule off.
   */
  thresholdOptions: (number | null)[]
  depositEnabled: boolean
  onSave: (threshold: number | null, action: NoShowAction | null) => Promise<boolean>
}

export function NoShowSheet({
  threshold,
  action,
  thresholdOptions,
  depositEnabled,
  onSave,
  ...sheet
}: NoShowSheetProps) {
  const { open, saving, onClose } = sheet
  const errorId = useId()
  // The flag tried sits beside the two values and records that Save was pressed, so a missing
  // action isn't marked as an error before the first attempt.
  const [copy, setCopy] = useWorkingCopy(open, { threshold, action, tried: false })
  const isOn = copy.threshold !== null
  const lacksAction = isOn && copy.action === null
  const invalid = lacksAction && copy.tried

  async function save() {
    // Set before the check, because the next render needs it to show the error. lacksAction below
    // still has its value from the current render, which is right, as the threshold and action
    // don't change here.
    setCopy({ ...copy, tried: true })
    if (lacksAction) return
    // With the rule off, an action left in the copy is sent as null, so no action is stored
    // without a threshold. A false result keeps the sheet open with the choices intact.
    if (await onSave(copy.threshold, isOn ? copy.action : null)) onClose()
  }

  // An action counts as a change only while the rule is on. Going from off to a threshold, picking
  // an action and going back to off leaves the sheet not dirty, as saving would send null for both
  // again.
  return (
    <RuleSheet
      {...sheet}
      title={RULE_TITLES.noShow}
      description={RULE_DESCRIPTIONS.noShow}
      dirty={copy.threshold !== threshold || (isOn && copy.action !== action)}
      footer={<RuleSheetActions saving={saving} onSave={save} />}
    >
      <ChoiceGroup
        aria-label={NO_SHOW_COPY.threshold}
        layout="grid"
        disabled={saving}
        value={encodeChoice(copy.threshold)}
        onValueChange={(choice) => setCopy({ ...copy, threshold: decodeNumberChoice(choice) })}
      >
        {thresholdOptions.map((option) => (
          <ChoiceTile key={encodeChoice(option)} value={encodeChoice(option)} label={noShowThresholdLabel(option)} />
        ))}
      </ChoiceGroup>
      {isOn && (
        <Field data-invalid={invalid}>
          <FieldTitle>{NO_SHOW_COPY.action}</FieldTitle>
          <ChoiceGroup<NoShowAction>
            aria-label={NO_SHOW_COPY.action}
            aria-invalid={invalid}
            aria-describedby={invalid ? errorId : undefined}
            disabled={saving}
            value={copy.action}
            onValueChange={(chosen) => setCopy({ ...copy, action: chosen })}
          >
            {NO_SHOW_ACTIONS.map((option) => {
              // Without deposits the option stays in the list, disabled, and its help text is
              // replaced by the reason.
              const unavailable = option === 'deposit' && !depositEnabled
              return (
                <ChoiceTile
                  key={option}
                  value={option}
                  label={NO_SHOW_ACTION_TITLES[option]}
                  description={unavailable ? NO_SHOW_COPY.depositsOff : NO_SHOW_ACTION_HELP[option]}
                  disabled={unavailable}
                />
              )
            })}
          </ChoiceGroup>
          {invalid && (
            <FieldError id={errorId} ref={bringIntoView}>
              {NO_SHOW_COPY.actionMissing}
            </FieldError>
          )}
        </Field>
      )}
    </RuleSheet>
  )
}
