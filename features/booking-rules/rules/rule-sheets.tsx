/*
 * Holds the sheets for all rules and connects each to the editor. They are all rendered all the
 * time, and openKey decides which one is open, so at most one can be. A pick or a Save goes to
 * saveRule with the sheet's key and a patch of just the fields that sheet owns; the approval mode
 * takes its own path.
 */
import type { BookingApproval } from '@/core/workspace/workspace'
import { ChoiceSheet } from '@/shell/base/sheets/choice-sheet'
import type { BookingRulesView } from '../booking-rules'
import { RULE_TITLES } from '../booking-rules-copy'
import { DailyCapSheet } from './daily-cap-sheet'
import { NoShowSheet } from './no-show-sheet'
import { PreviewSheet } from './preview-sheet'
import { APPROVAL_OPTIONS, CHOICE_RULE_KEYS, ruleChoiceConfig } from './rule-choices'
import { SelfServiceSheet } from './self-service-sheet'
import type { RulesEditor, SheetKey } from './use-rules-editor'

export function RuleSheets({ view, editor }: { view: BookingRulesView; editor: RulesEditor }) {
  const { rules, options } = view
  const { selfCancelEnabled, selfRescheduleEnabled, freeCancelUntilHours } = rules
  // The approval mode is read from the view and not from its rules, and it is written through
  // another API, hence a separate save function.
  const { openKey, saving, closeSheet, saveRule, saveApproval } = editor
  // Closing names the sheet it belongs to, so a late close from one sheet can't shut another that
  // was opened meanwhile. saving is shared: a save from anywhere reaches each sheet.
  const stateOf = (key: SheetKey) => ({ open: openKey === key, saving, onClose: () => closeSheet(key) })

  return (
    <>
      {CHOICE_RULE_KEYS.map((key) => {
        // patchOf is split off because it is meant for the pick handler; the rest are props of the
        // sheet.
        const { patchOf, ...choices } = ruleChoiceConfig(key, view)
        return (
          <ChoiceSheet key={key} {...stateOf(key)} {...choices} onPick={(choice) => saveRule(key, patchOf(choice))} />
        )
      })}
      <ChoiceSheet
        {...stateOf('approval')}
        title={RULE_TITLES.approval}
        options={APPROVAL_OPTIONS}
        value={view.approval}
        onPick={(mode) => saveApproval(mode as BookingApproval)}
      />
      <SelfServiceSheet
        {...stateOf('selfService')}
        value={{ selfCancelEnabled, selfRescheduleEnabled, freeCancelUntilHours }}
        hourOptions={options.freeCancelUntilHours}
        onSave={(patch) => saveRule('selfService', patch)}
      />
      <DailyCapSheet
        {...stateOf('dailyOnlineCap')}
        value={rules.dailyOnlineCap}
        range={options.dailyOnlineCap}
        onSave={(dailyOnlineCap) => saveRule('dailyOnlineCap', { dailyOnlineCap })}
      />
      <NoShowSheet
        {...stateOf('noShow')}
        threshold={rules.noShowThreshold}
        action={rules.noShowAction}
        thresholdOptions={options.noShowThreshold}
        depositEnabled={view.deposit.enabled}
        onSave={(noShowThreshold, noShowAction) => saveRule('noShow', { noShowThreshold, noShowAction })}
      />
      <PreviewSheet {...stateOf('preview')} lines={view.policyPreview} preview={view.preview} />
    </>
  )
}
