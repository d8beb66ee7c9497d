/*
 * Shows the templates that can still be added, grouped, with a drawer for the chosen one. One
 * `useAutomationTemplates` state feeds the role notice, the catalog and the choice, so a template
 * that has been added leaves the rows and the drawer together. Pressing a row only opens the
 * drawer; the automation is created when the drawer calls `onAdd`.
 */
import { Alert } from '@/kit/feedback/alert'
import { PageHeader } from '@/shell/base/page-header'
import type { AutomationTemplate } from '../automation'
import {
  getTemplateDescription,
  getTemplateTitle,
  groupTemplates,
  isVorlaNotificationTemplate,
} from '../automation-display'
import { AUTOMATION_GROUP_LABELS, ROLE_LIMITED_COPY } from '../automation-labels'
import { AUTOMATIONS_PATH } from '../automation-paths'
import { isCreditRecipeTemplate } from '../credit-recipes'
import { AutomationDetailDrawer } from '../manage/automation-detail-drawer'
import { AutomationRows } from '../manage/automation-rows'
import { TemplateCatalog } from '../manage/template-catalog'
import { useAutomationTemplates } from '../manage/use-automation-templates'
import { useTemplateChoice } from '../manage/use-template-choice'
import { getAutomationGroupIcon } from './group-icon'
import { MESSAGES_COPY } from './messages-copy'

/**
 * No `group` is set, so templates of all groups are read, and the two excluded kinds are filtered
 * out afterwards. If only those are left, the catalog shows its all-added state.
 */
const LIST_OPTIONS = {
  filter: (template: AutomationTemplate) => !isCreditRecipeTemplate(template) && !isVorlaNotificationTemplate(template),
  roleLimitedCopy: ROLE_LIMITED_COPY,
  listErrorCopy: MESSAGES_COPY.listFailed,
}

export function AutomationTemplatesScreen() {
  const state = useAutomationTemplates(LIST_OPTIONS)
  // `add` is called below without overrides, so the new automation gets the template's normalized
  // default config.
  const { choose, add, drawer } = useTemplateChoice(state, AUTOMATIONS_PATH)

  return (
    <div className="flex flex-col gap-6">
      <PageHeader title={MESSAGES_COPY.add} />
      {state.isRoleLimited && <Alert>{ROLE_LIMITED_COPY}</Alert>}
      <TemplateCatalog state={state} allAdded={MESSAGES_COPY.allAdded} listPath={AUTOMATIONS_PATH}>
        {groupTemplates(state.templates).map(({ group, templates }) => (
          <AutomationRows
            key={group}
            heading={group ? AUTOMATION_GROUP_LABELS[group] : undefined}
            section="page"
            rows={templates.map((template) => ({
              id: template.id,
              title: getTemplateTitle(template),
              description: getTemplateDescription(template),
              icon: getAutomationGroupIcon(group),
              onClick: () => choose(template.id),
            }))}
          />
        ))}
      </TemplateCatalog>
      <AutomationDetailDrawer {...drawer} onAdd={() => add()} />
    </div>
  )
}
