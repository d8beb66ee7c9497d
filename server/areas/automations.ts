/*
 * Serves the automations of a workspace: the catalogue of templates, the ones a business has
 * installed, their previews, figures and past runs. Templates are a fixed list, while automations
 * and runs are stored records tied to a template by its key. Reading needs a member and changing
 * needs an admin. Installing and changing are handed to the books layer, and the answers are
 * shaped by shared helpers from the stored records and the recent runs. The area also hands over
 * the function that settles timed automations when they fall due.
 */
import { z } from 'zod'
import {
  AUTOMATION_RUN_STATUSES,
  type AutomationRunsPage,
  type AutomationsSummary,
} from '@/features/automations/automation'
import { changeAutomation, installAutomation } from '../books/automations'
import { dueUntilTomorrow, runDueAutomations } from '../books/timed-automations'
import { ok, paginate, refuse } from '../platform/answers'
import { flagField, moneyField, pageFields } from '../platform/input'
import { type Area, route, type WorkspaceContext } from '../platform/route'
import type { Stored } from '../platform/store'
import { TEMPLATES, templateOf } from '../records/automation-templates'
import { type Automation, automationRuns, automations } from '../records/automations'
import { smsWalletSummary } from '../records/sms-wallets'
import {
  automationAnswer,
  creditReport,
  previewAnswer,
  recentRuns,
  runAnswer,
  statsOf,
  templateAnswer,
} from './automation-answers'

const AUTOMATIONS_COPY = {
  noTemplate: 'این الگو پیدا نشد.',
  notRemovable: 'این پیامک از فهرست برداشته نمی‌شود؛ می‌توانید خاموشش کنید.',
  noRun: 'این ارسال پیدا نشد.',
}

const IN = '/workspaces/:workspaceId/automations'

const optionalText = z.string().optional()

/**
 * One shape covers the settings of all templates, and each field may be missing. Percent is a
 * whole number from 1 to 100, and a stamp card needs at least 2 visits. Fields outside this list
 * are dropped by the parser.
 */
const configField = z
  .object({
    percent: z.int().min(1).max(100),
    amount: moneyField.min(1000),
    cap: moneyField.min(1000),
    expiresInDays: z.int().min(1).max(730),
    n: z.int().min(2).max(100),
    minOrderAmount: moneyField,
  })
  .partial()

/**
 * The name is trimmed before its length is checked, so a name of spaces alone is refused. A
 * missing description is stored as null and a missing config as an empty object, so later code
 * need not handle undefined.
 */
const createBody = z.object({
  automationTemplateId: z.string(),
  name: z.string().trim().min(1).max(100),
  description: z.string().max(500).nullable().default(null),
  config: configField.default({}),
})

/**
 * Either field may be sent alone, and an empty body is valid too.
 */
const changeBody = z.object({ isEnabled: z.boolean(), config: configField }).partial()

const listQuery = z.object({ isEnabled: flagField.optional(), templateId: optionalText, group: optionalText })

const templatesQuery = z.object({
  group: optionalText,
  isActive: flagField.default(true),
  isSystem: flagField.default(false),
})

const runsQuery = z.object({ ...pageFields(25), status: z.enum(AUTOMATION_RUN_STATUSES).optional() })

/**
 * The refusal has to throw, because callers read the result as a template without checking it.
 */
const findTemplate = (id: string) =>
  TEMPLATES.find((template) => template.id === id) ??
  refuse(404, 'AUTOMATION_TEMPLATE_NOT_FOUND', AUTOMATIONS_COPY.noTemplate)

/**
 * Creating, reading and changing all answer through here. The recent runs are read at this point,
 * so the figures of a re-added automation include those from before its removal.
 */
const answerWith = ({ store, now }: WorkspaceContext, automation: Stored<Automation>) =>
  ok({ automation: automationAnswer(automation, recentRuns(store, automation.workspaceId, now)) })

export const automationsArea: Area = {
  routes: [
    route(`GET ${IN}`, { need: 'member', query: listQuery }, ({ store, now, workspace, query }) => {
      const { isEnabled, templateId, group } = query
      // When isEnabled is not in the query it is undefined, and the list is then not narrowed by
      // it.
      const own = store.list(automations, { workspaceId: workspace.id, isEnabled })
      const recent = recentRuns(store, workspace.id, now)
      // Walking the templates, not the stored records, gives the list the order of the catalogue
      // whatever the order of installation. An empty group or template id counts as no filter.
      const listed = TEMPLATES.filter((template) => !group || template.group === group)
        .filter(({ id }) => !templateId || id === templateId)
        .flatMap(({ key }) => own.filter(({ templateKey }) => templateKey === key))
      return ok({ automations: listed.map((automation) => automationAnswer(automation, recent)) })
    }),

    route(`POST ${IN}`, { need: 'admin', body: createBody }, (context) => {
      const { store, now, workspace } = context
      // The template id is split off because it only selects the template; name, description and
      // config are what the new record takes from the body.
      const { automationTemplateId, ...own } = context.body
      return answerWith(context, installAutomation(store, workspace.id, now, findTemplate(automationTemplateId), own))
    }),

    // Built-in messages are not on offer, and no template is ever inactive.
    route(
      `GET ${IN}/templates`,
      { need: 'member', query: templatesQuery },
      ({ query: { group, isActive, isSystem } }) => {
        // The flag builtIn may be missing on a template, so it is turned into a boolean before the
        // comparison. With the defaults, a template without it gives false === false and is
        // offered. Asking for inactive ones yields an empty list.
        const offered = TEMPLATES.filter(({ builtIn }) => isActive && Boolean(builtIn) === isSystem)
        return ok({ templates: offered.filter((template) => !group || template.group === group).map(templateAnswer) })
      },
    ),

    route(`GET ${IN}/templates/:templateId/preview`, { need: 'member' }, ({ store, now, workspace, params }) => {
      // A template that is not installed has no record to preview, so the needed fields are put
      // together here with an empty config.
      const sender = { workspaceId: workspace.id, templateKey: findTemplate(params.templateId).key, config: {} }
      return ok(previewAnswer(store, sender, now))
    }),

    route(`GET ${IN}/summary`, { need: 'member' }, ({ store, now, workspace: { id } }) =>
      ok({ wallet: smsWalletSummary(store, id, now, dueUntilTomorrow(store, id, now)) } satisfies AutomationsSummary),
    ),

    route(`GET ${IN}/credit-report`, { need: 'member' }, ({ store, now, workspace }) =>
      ok(creditReport(store, workspace.id, now)),
    ),

    route(`GET ${IN}/stats`, { need: 'member' }, ({ store, now, workspace }) => {
      const own = store.list(automations, { workspaceId: workspace.id })
      const enabled = own.filter(({ isEnabled }) => isEnabled).length
      return ok({ total: own.length, enabled, stats30d: statsOf(recentRuns(store, workspace.id, now)) })
    }),

    route(`GET ${IN}/:id`, { need: 'member', record: automations }, (context) => answerWith(context, context.record)),

    route(`PATCH ${IN}/:id`, { need: 'admin', record: automations, body: changeBody }, (context) =>
      answerWith(context, changeAutomation(context.store, context.record, context.now, context.body)),
    ),

    route(`DELETE ${IN}/:id`, { need: 'admin', record: automations }, ({ store, record }) => {
      // The refusal must end the request here; if it returned, the removal below would go ahead.
      if (templateOf(record.templateKey).builtIn) refuse(409, 'AUTOMATION_NOT_REMOVABLE', AUTOMATIONS_COPY.notRemovable)
      // The automation record goes, and its runs stay in the store. Because they refer to the
      // template key, adding the template again brings the history back into view.
      store.remove(automations, record.id)
      return ok()
    }),

    route(`GET ${IN}/:id/preview`, { need: 'member', record: automations }, ({ store, now, record }) =>
      ok(previewAnswer(store, record, now)),
    ),

    route(
      `GET ${IN}/:id/runs`,
      { need: 'member', record: automations, query: runsQuery },
      ({ store, record, query }) => {
        const { workspaceId, templateKey } = record
        // Runs are found by template and workspace, not by automation id, so this history reaches
        // back beyond a removal and reinstallation.
        const runs = store.list(automationRuns, { templateKey, workspaceId, status: query.status })
        // The store lists runs oldest first. Reversing before paging puts the newest on the first
        // page; doing it afterwards would only turn each page around.
        const { items, pagination } = paginate(runs.reverse(), query)
        return ok({ runs: items.map((run) => runAnswer(store, run)), pagination } satisfies AutomationRunsPage)
      },
    ),

    route(`GET ${IN}/:id/runs/:runId`, { need: 'member', record: automations }, ({ store, record, params, find }) => {
      const run = find(automationRuns, params.runId)
      // A run reached through the wrong automation answers 404, just like one that does not exist.
      if (run.templateKey !== record.templateKey) refuse(404, 'AUTOMATION_RUN_NOT_FOUND', AUTOMATIONS_COPY.noRun)
      return ok({ run: runAnswer(store, run) })
    }),
  ],
  settleDue: runDueAutomations,
}
