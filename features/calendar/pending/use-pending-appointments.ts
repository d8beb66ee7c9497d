import { useEffect, useRef, useState } from 'react'
import { AppError } from '@/core/errors/app-error'
import { getErrorMessage } from '@/core/errors/error-message'
import { useQuery, useRedirect, useRouter } from '@/core/router'
import { useLiveRead, useRefreshOnReturn } from '@/core/use-changes'
import { refreshGlobalData } from '@/core/workspace/session-loading'
import { VISITS } from '@/features/orders/visit-sources'
import { ACCESS_DENIED, isRefusal } from '../access-refusal'
import type { Appointment, AppointmentPage } from '../appointment'
import { appointmentsApi } from '../appointments-api'
import { PENDING_COPY } from './pending-copy'

const PAGE_SIZE = 20

const pagePath = (page: number) => `/appointments/pending?page=${page}`

type Requests = AppointmentPage & { hasDecisions?: true }

function without(requests: Requests, id: string): Requests {
  const { appointments, pagination } = requests
  const left = appointments.filter((appointment) => appointment.id !== id)
  // The list may have been read again since the answer was given.
  if (left.length === appointments.length) return requests
  return {
    appointments: left,
    pagination: pagination && { ...pagination, total: Math.max(0, pagination.total - 1) },
    hasDecisions: true,
  }
}

/** The page of requests that the address names. */
export function usePendingAppointments(workspaceId: string | null) {
  const router = useRouter()
  const page = Math.max(1, Number.parseInt(useQuery().get('page') ?? '', 10) || 1)
  // A business that has refused is not asked again for each page, only by a refresh.
  const refusedBy = useRef<string>(null)

  async function readRequests(id: string, pageNumber: number): Promise<Requests> {
    if (refusedBy.current === id) throw new AppError(PENDING_COPY.noAccess, { code: ACCESS_DENIED })
    refusedBy.current = null
    try {
      return await appointmentsApi.getAppointmentsWithPagination(id, pageNumber, PAGE_SIZE, '', '', 'pending')
    } catch (error) {
      if (isRefusal(error)) refusedBy.current = id
      throw error
    }
  }
  const read = useLiveRead(VISITS, readRequests, workspaceId, page)
  const { status, data, error, reload, refresh, setData } = read
  // Requests come while it lies open, and have to be answered in time.
  useRefreshOnReturn(read)

  // The page before stays until the next one is there.
  const [last, setLast] = useState({ workspaceId, data })
  if (data && data !== last.data) setLast({ workspaceId, data })
  const shown = data ?? (last.workspaceId === workspaceId ? last.data : undefined)

  const shownWorkspaceId = useRef(workspaceId)
  useEffect(() => {
    if (shownWorkspaceId.current && shownWorkspaceId.current !== workspaceId && page > 1) router.replace(pagePath(1))
    shownWorkspaceId.current = workspaceId
  }, [workspaceId, page, router])

  // An empty page must not say "nothing is waiting" while other pages hold requests.
  const lastPage = Math.ceil((data?.pagination?.total ?? 0) / PAGE_SIZE)
  const isEmptyTooSoon = status === 'loaded' && data?.appointments.length === 0 && lastPage > 0
  const isPastTheEnd = isEmptyTooSoon && page > lastPage
  // Only after decisions: an empty answer of the server's own would be asked for again and again.
  const isUsedUp = isEmptyTooSoon && data.hasDecisions === true
  useRedirect(isPastTheEnd ? pagePath(lastPage) : null)
  useEffect(() => {
    if (isUsedUp && !isPastTheEnd) void reload()
  }, [isPastTheEnd, isUsedUp, reload])

  return {
    page,
    appointments: shown?.appointments ?? [],
    pagination: shown?.pagination ?? null,
    isLoading: status === 'loading' || isPastTheEnd || isUsedUp,
    failure:
      status === 'failed' && getErrorMessage(error, isRefusal(error) ? PENDING_COPY.noAccess : PENDING_COPY.loadFailed),
    goToPage: (next: number) => router.push(pagePath(next)),
    remove({ id }: Appointment) {
      // While the next page loads, only the kept one has it.
      setLast((kept) => ({ ...kept, data: kept.data && without(kept.data, id) }))
      setData((shown) => without(shown, id))
    },
    async refresh() {
      refusedBy.current = null
      await refreshGlobalData(workspaceId)
      // Other failures leave the list as it was; a refusal must take it away.
      if (!(await refresh()) && refusedBy.current) await reload()
    },
  }
}
