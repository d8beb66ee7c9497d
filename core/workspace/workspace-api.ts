/*
 * Gathers the requests about a workspace: reading it, creating it, and changing its business type,
 * booking approval and onboarding. Most run inside `reported`; `getSetupStatus` goes straight to
 * `apiClient`, so its failures reach the caller without that wrapper. Paths that carry an id are
 * built with `restPath`.
 */
import { apiClient, type RequestConfig } from '../api/api-client'
import { freshRead } from '../api/fresh-read'
import { reported } from '../api/reported'
import { restPath } from '../api/rest-path'
import { AppError } from '../errors/app-error'
import { ERROR_COPY } from '../errors/error-copy'
import type { BookingApproval, Workspace } from './workspace'

export interface SetupStatusStep {
  key: string
  done?: boolean
  titleFa?: string
  hintFa?: string
  /** The step's open problems; a single one replaces the hint. */
  issues?: { titleFa: string }[]
  /** The page on which the step is done. */
  link?: { path: string }
}

export interface SetupStatus {
  businessType?: string | null
  businessTypeLabel?: string | null
  businessTypeOptions?: { key: string; labelFa: string }[]
  /** May hold keys that the panel does not know. */
  steps?: SetupStatusStep[]
  isBookable?: boolean
  /** The older name of `isBookable`. */
  bookable?: boolean
  completedAt?: string | null
  onboarding?: { mode?: string | null; sessionId?: string | null } | null
}

export interface NewWorkspace {
  name: string
  businessType?: string
  businessTypeLabel?: string
}

/**
 * Both levels are optional, so each reader must deal with an empty answer: `getWorkspaceById`
 * throws, while `updateOnboarding` resolves to undefined.
 */
type WorkspaceAnswer = { workspace?: Workspace } | undefined

const workspacePath = (id: string) => restPath`/workspace/workspaces/${id}`

export const workspaceApi = {
  async getWorkspaceById(id: string): Promise<Workspace> {
    const answer = await reported(() => apiClient.get<WorkspaceAnswer>(workspacePath(id)))
    // Callers get a workspace or a rejection, never undefined. The throw stands outside
    // `reported`, which does not see it.
    if (!answer?.workspace) throw new AppError(ERROR_COPY.notFound)
    return answer.workspace
  },

  getWorkspaceSummary: (id: string) => reported(() => apiClient.get(restPath`/workspace/${id}/summary`, freshRead())),

  createWorkspace: (fields: NewWorkspace, config?: RequestConfig) =>
    reported(() => apiClient.post<{ workspace: Workspace }>('/workspace/workspaces', fields, config)),

  getSetupStatus: (id: string) => apiClient.get<SetupStatus>(restPath`/workspace/${id}/setup-status`, freshRead()),

  setBusinessType(id: string, businessType: string, label?: string) {
    // A label counts only beside 'other': ('other', 'Kennel') sends 'Kennel', while ('salon',
    // 'Kennel') or an empty label sends undefined.
    const businessTypeLabel = businessType === 'other' && label ? label : undefined
    return reported(() => apiClient.put(`${workspacePath(id)}/business-type`, { businessType, businessTypeLabel }))
  },

  setBookingApproval: (id: string, bookingApproval: BookingApproval, config?: RequestConfig) =>
    reported(() =>
      apiClient.put<{ bookingApproval: BookingApproval }>(
        `${workspacePath(id)}/booking-approval`,
        { bookingApproval },
        config,
      ),
    ),

  // The answer is unwrapped inside the callback, so `reported` covers that step too and the caller
  // gets the bare workspace.
  updateOnboarding: (id: string, patch: Record<string, unknown>) =>
    reported(async () => (await apiClient.patch<WorkspaceAnswer>(`${workspacePath(id)}/onboarding`, patch))?.workspace),
}
