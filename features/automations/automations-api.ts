/*
 * Sends the requests for a workspace's automations, their templates, runs and reports. Ordinary
 * reads go through `read` and writes through `reported`, so that a failure is reported and also
 * reaches the caller. Reads that a screen can do without go through `readQuietly`, which checks
 * the shape of the answer and gives null instead of failing. Paths are built by `pathOf`, which
 * escapes each segment.
 */
import { apiClient, SILENT } from '@/core/api/api-client'
import { deleteRecord } from '@/core/api/delete-record'
import { readFields, readList, required } from '@/core/api/read-answer'
import { reported } from '@/core/api/reported'
import { restPath } from '@/core/api/rest-path'
import type {
  Automation,
  AutomationCreateBody,
  AutomationGroup,
  AutomationPatch,
  AutomationPreview,
  AutomationRun,
  AutomationRunStatus,
  AutomationRunsPage,
  AutomationsSummary,
  AutomationTemplate,
  CreditReport,
} from './automation'

const AUTOMATION_FAILURE_COPY = { read: 'این پیامک خودکار پیدا نشد.', write: 'پیامک خودکار ذخیره نشد.' }

interface AutomationFilter {
  isEnabled?: boolean
  templateId?: string
  group?: AutomationGroup
}

interface TemplateFilter {
  automationTypeId?: string
  isActive?: boolean
  isSystem?: boolean
  group?: AutomationGroup
}

interface RunFilter {
  page?: number
  limit?: number
  status?: AutomationRunStatus
}

type AutomationAnswer = { automation?: Automation } | null
type Fields = Record<string, unknown>

/** "workspaces" in the plural, unlike most other resources. */
const pathOf = (workspaceId: string, ...segments: string[]) =>
  restPath`/workspaces/${workspaceId}/automations` + segments.map((segment) => restPath`/${segment}`).join('')

/**
 * Only empty strings are taken out of the filter: `{ group: '', isEnabled: false }` is sent as
 * `isEnabled=false`, so false and 0 still filter.
 */
function read<Answer>(place: Parameters<typeof pathOf>, filter: object = {}) {
  const params = Object.fromEntries(Object.entries(filter).filter(([, value]) => value !== ''))
  return reported(() => apiClient.get<Answer | null>(pathOf(...place), { params }))
}

/** Null on any failure and for an answer of the wrong shape: for screens that only leave a line out without it. */
async function readQuietly<Answer>(place: Parameters<typeof pathOf>, fits: (answer: Fields) => boolean) {
  try {
    // The await has to stay inside the `try`, or a rejected request would escape the `catch`. A
    // check that throws ends in null as well.
    const answer = await apiClient.get<Answer>(pathOf(...place), SILENT)
    // The answer is returned whole, but only the fields that `fits` looks at have been checked;
    // the others are as the server sent them.
    return fits(readFields(answer)) ? answer : null
  } catch {
    return null
  }
}

const isPreview = ({ text, parts }: Fields) => typeof text === 'string' && typeof parts === 'number'

/**
 * Takes the saved record out of a write's answer. An answer that is null or has no automation is
 * handled by `required` with the copy for a failed write, even though the request itself
 * succeeded.
 */
const written = (answer: AutomationAnswer) => required(answer?.automation, AUTOMATION_FAILURE_COPY.write)

export const automationsApi = {
  async getAutomations(workspaceId: string, filter?: AutomationFilter) {
    const answer = await read<{ automations?: Automation[] }>([workspaceId], filter)
    // Spreading a null answer adds nothing, so the result is an object with `automations` in any
    // case, next to whatever other fields the server sent.
    return { ...answer, automations: readList(answer?.automations) }
  },

  getTemplates: async (workspaceId: string, filter?: TemplateFilter) =>
    readList((await read<{ templates?: AutomationTemplate[] }>([workspaceId, 'templates'], filter))?.templates),

  createAutomation: (workspaceId: string, body: AutomationCreateBody) =>
    reported(async () => written(await apiClient.post(pathOf(workspaceId), body))),

  getAutomation: async (workspaceId: string, automationId: string) =>
    required((await read<AutomationAnswer>([workspaceId, automationId]))?.automation, AUTOMATION_FAILURE_COPY.read),

  // `silent` works in two places: the flag quiets the client, and skipping `reported` keeps the
  // failure from being reported here. The promise still rejects, so a silent caller must handle
  // the error itself.
  updateAutomation(workspaceId: string, automationId: string, patch: AutomationPatch, { silent = false } = {}) {
    const write = async () =>
      written(await apiClient.patch(pathOf(workspaceId, automationId), patch, { _silent: silent }))
    return silent ? write() : reported(write)
  },

  deleteAutomation: (workspaceId: string, automationId: string) =>
    reported(() => deleteRecord(pathOf(workspaceId, automationId), 'WORKSPACE_AUTOMATION_NOT_FOUND')),

  getAutomationRuns: async (
    workspaceId: string,
    automationId: string,
    filter?: RunFilter,
  ): Promise<AutomationRunsPage> => (await read<AutomationRunsPage>([workspaceId, automationId, 'runs'], filter)) ?? {},

  // The result may be null, or lack `run`; unlike `getAutomation`, this does not insist on a
  // record.
  getRunById: (workspaceId: string, automationId: string, runId: string) =>
    read<{ run?: AutomationRun }>([workspaceId, automationId, 'runs', runId]),

  getAutomationStats: (workspaceId: string) => read<Fields>([workspaceId, 'stats']),

  getTemplatePreview: (workspaceId: string, templateId: string) =>
    readQuietly<AutomationPreview>([workspaceId, 'templates', templateId, 'preview'], isPreview),

  getAutomationPreview: (workspaceId: string, automationId: string) =>
    readQuietly<AutomationPreview>([workspaceId, automationId, 'preview'], isPreview),

  getSummary: (workspaceId: string) =>
    readQuietly<AutomationsSummary>(
      [workspaceId, 'summary'],
      ({ wallet }) => typeof readFields(wallet).state === 'string',
    ),

  // Null means that the list could not be read, an empty array that the workspace has no
  // automations; callers should keep the two apart.
  async getAutomationsQuietly(workspaceId: string) {
    const answer = await readQuietly<{ automations: Automation[] }>([workspaceId], ({ automations }) =>
      Array.isArray(automations),
    )
    return answer?.automations ?? null
  },

  getCreditReport: (workspaceId: string) =>
    readQuietly<CreditReport>(
      [workspaceId, 'credit-report'],
      ({ activeToman, usedToman30d }) => typeof activeToman === 'number' && typeof usedToman30d === 'number',
    ),
}
