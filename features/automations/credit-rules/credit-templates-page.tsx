/*
 * Lists the credit recipes that can still be added and opens the chosen one in a drawer, where its
 * numbers can be changed before it is created. `useTemplateChoice` keeps which template is open
 * and does the adding, while this page keeps the edited numbers. A click on a row fills them from
 * the template's defaults, and `add` sends them as they then stand.
 */
import { useState } from 'react'
import { PageHeader } from '@/shell/base/page-header'
import { getTemplateDescription, getTemplateTitle } from '../automation-display'
import { CUSTOMER_CREDITS_PATH } from '../automation-paths'
import { getRecipeFields, isCashbackRecipe, type RecipeConfig, readRecipeConfig } from '../credit-recipes'
import { AutomationDetailDrawer } from '../manage/automation-detail-drawer'
import { AutomationRows } from '../manage/automation-rows'
import { TemplateCatalog } from '../manage/template-catalog'
import { useTemplateChoice } from '../manage/use-template-choice'
import { CASHBACK_REFUND_NOTE, CREDIT_ROLE_LIMITED_COPY, CREDIT_RULES_COPY } from './credit-rules-copy'
import { LimitedAccessAlert } from './limited-access-alert'
import { RecipeFieldsEditor } from './recipe-fields-editor'
import { getCreditRecipeIcon } from './recipe-icon'
import { useCreditRuleTemplates } from './use-credit-rules'

export function CreditTemplatesScreen() {
  const state = useCreditRuleTemplates()
  const { choose, add, drawer } = useTemplateChoice(state, CUSTOMER_CREDITS_PATH)
  // One state for whichever template is open, hence the refill at each click on a row.
  const [settings, setSettings] = useState<RecipeConfig>({})
  // No template is chosen at first, so both can be undefined; the editor then gets no fields.
  const { defaultConfig, display } = drawer.template ?? {}

  const rows = state.templates.map((template) => ({
    id: template.id,
    title: getTemplateTitle(template),
    description: getTemplateDescription(template),
    icon: getCreditRecipeIcon(template.display?.key),
    onClick() {
      // Without this, numbers edited for one template would be sent with the next. It also means
      // that opening the same template again starts from its defaults: a percent changed from 10
      // to 15 is back at 10.
      setSettings(readRecipeConfig(template.defaultConfig))
      choose(template.id)
    },
  }))

  return (
    <div className="flex flex-col gap-5">
      <PageHeader title={CREDIT_RULES_COPY.add} />
      {state.isRoleLimited && <LimitedAccessAlert />}
      <TemplateCatalog state={state} allAdded={CREDIT_RULES_COPY.allAdded} listPath={CUSTOMER_CREDITS_PATH}>
        <AutomationRows section="customers" rows={rows} />
      </TemplateCatalog>
      <AutomationDetailDrawer
        {...drawer}
        roleLimitedCopy={CREDIT_ROLE_LIMITED_COPY}
        note={isCashbackRecipe(display?.key) ? CASHBACK_REFUND_NOTE : undefined}
        configSection={
          <RecipeFieldsEditor
            fields={getRecipeFields(defaultConfig)}
            value={settings}
            defaults={readRecipeConfig(defaultConfig)}
            onChange={setSettings}
            disabled={drawer.isRoleLimited || drawer.isCreating}
          />
        }
        onAdd={() => add(settings)}
      />
    </div>
  )
}
