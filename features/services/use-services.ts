import { useCallback, useEffect } from 'react'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import type { Service } from './service'
import { useServicesStore } from './services-store'

const NO_SERVICES: Service[] = []

/** Loads the selected workspace's services. A list that the store still holds of another workspace is never given out. */
export function useServices() {
  const workspaceId = useWorkspaceId()
  const fetchServices = useServicesStore((state) => state.fetchServices)
  const isOurs = useServicesStore((state) => state.workspaceId === workspaceId)
  const services = useServicesStore((state) => (isOurs ? state.services : NO_SERVICES))
  const isLoading = useServicesStore((state) => (isOurs ? state.isLoading : Boolean(workspaceId)))
  const loadError = useServicesStore((state) => (isOurs ? state.loadError : null))

  useEffect(() => {
    if (workspaceId) void fetchServices(workspaceId)
  }, [workspaceId, fetchServices])

  // The store may also be emptied under an open screen.
  useEffect(() => {
    if (workspaceId && !isOurs) void fetchServices(workspaceId)
  }, [workspaceId, isOurs, fetchServices])

  const reload = useCallback(async () => {
    if (workspaceId) await fetchServices(workspaceId, null, { force: true })
  }, [workspaceId, fetchServices])

  return { services, isLoading, loadError, reload }
}
