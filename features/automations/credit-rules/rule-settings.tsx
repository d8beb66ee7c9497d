/*
 * Shows a credit rule as a list: its switch first, then a row per recipe field with the current
 * value. Tapping a row stores that field as the open one, which opens a sheet of options; a pick
 * there is saved through the `rules` object that the parent passes in. The rows and the sheet both
 * read the config from `rule`, so a new value appears once the parent hands down a changed rule.
 */
import { useState } from 'react'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { SwitchRow } from '@/kit/lists/switch-row'
import { useHeldWhileClosed } from '@/kit/overlays/use-held-while-closed'
import { TapSheet } from '@/shell/base/sheets/tap-sheet'
import type { Automation } from '../automation'
import {
  getAutomationRecipeConfig,
  getAutomationRecipeFields,
  getRecipeFieldOptions,
  RECIPE_FIELD_SPECS,
  type RecipeField,
  readRecipeConfig,
} from '../credit-recipes'
import { CREDIT_RULE_COPY, CREDIT_SWITCH_HELP } from './credit-rules-copy'
import type { useCreditRules } from './use-credit-rules'

/** The rule's switch and its numbers, each of which is changed in a sheet. */
export function RuleSettings({ rule, rules }: { rule: Automation; rules: ReturnType<typeof useCreditRules> }) {
  // Undefined means that no sheet is open.
  const [openField, setOpenField] = useState<RecipeField>()
  const [isSaving, setSaving] = useState(false)
  // Closing sets `openField` to undefined at once, but the sheet needs a field for its title and
  // options for as long as it is drawn. So what it shows hangs on this value, and whether it is
  // open hangs on `openField`.
  const sheetField = useHeldWhileClosed(Boolean(openField), openField)
  const config = getAutomationRecipeConfig(rule)

  // Sends a patch with just the picked field, its text turned back into a number. The sheet is
  // disabled while the request runs, and it is closed by its own onClose, not from here.
  async function save(field: RecipeField, choice: string) {
    setSaving(true)
    await rules.saveConfig(rule, { [field]: Number(choice) })
    setSaving(false)
  }

  function sheetOf(field: RecipeField) {
    const { label, description, control } = RECIPE_FIELD_SPECS[field]
    // The default comes from the template the rule was made from, not from the rule's own config;
    // a rule may have no template.
    const byDefault = readRecipeConfig(rule.automationTemplate?.defaultConfig)[field]
    const options = getRecipeFieldOptions(field, byDefault, config[field])
    return (
      <TapSheet
        open={Boolean(openField)}
        title={label}
        description={description}
        layout={control === 'toggle' ? 'grid' : 'list'}
        options={options.map((option) => ({ ...option, value: String(option.value) }))}
        value={String(config[field] ?? '')}
        disabled={isSaving}
        onPick={(choice) => save(field, choice)}
        onClose={() => setOpenField(undefined)}
      />
    )
  }

  return (
    <>
      <ListGroup>
        <SwitchRow
          title={CREDIT_RULE_COPY.switchLabel}
          help={CREDIT_SWITCH_HELP[rule.isEnabled ? 'on' : 'off']}
          checked={rule.isEnabled}
          disabled={rules.isRoleLimited}
          onCheckedChange={(value) => rules.setEnabled(rule, value)}
        />
        {getAutomationRecipeFields(rule).map((field) => {
          const { label, optionLabel } = RECIPE_FIELD_SPECS[field]
          const value = config[field]
          // Compared with undefined and not by truthiness, so a setting of 0 is worded by
          // `optionLabel` and not shown as missing.
          const shown = value === undefined ? CREDIT_RULE_COPY.noValue : optionLabel(value)
          return (
            <ListRow key={field} asChild title={label} trailing={shown} disabled={rules.isRoleLimited}>
              <button type="button" onClick={() => setOpenField(field)} />
            </ListRow>
          )
        })}
      </ListGroup>
      {sheetField && sheetOf(sheetField)}
    </>
  )
}
