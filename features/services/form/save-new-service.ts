import { takeFailure } from '@/core/api/handle-api-error'
import type { Intent } from '@/core/api/intent'
import { selectedWorkspaceId } from '@/core/workspace/workspace-store'
import { openPageOf } from '@/device/open-page'
import { workspaceMembersApi } from '@/features/team/workspace-members-api'
import { TOUCH_TOAST_ACTION_STYLE, toast } from '@/kit/feedback/toast'
import { type ServiceInput, serviceCategoryId } from '../service'
import { assignStaffPath } from '../service-paths'
import { servicesApi } from '../services-api'
import { NEW_SERVICE_COPY, SERVICES_COPY } from '../services-copy'
import { useServicesStore } from '../services-store'
import { useStaffServiceStore } from '../staff-service-store'

const OFFER_SHOWN_MS = 8000

/** Somebody who works alone performs every service. False while the members still have to be chosen. */
async function assignToOnlyMember(workspaceId: string, serviceId: string): Promise<boolean> {
  try {
    const [member, ...others] = await workspaceMembersApi.getWorkspaceStaff(workspaceId)
    if (!member || others.length > 0) return false
    await useStaffServiceStore.getState().assign(workspaceId, serviceId, member.id)
    return true
  } catch (error) {
    // "Try again" would make a second service. The toast of this one offers the choice.
    takeFailure(error)
    return false
  }
}

export async function saveNewService(workspaceId: string, values: ServiceInput, intent: Intent) {
  const service = await intent.send(values, (key) => servicesApi.createService(workspaceId, values, key), {
    read: ({ id }) => servicesApi.getServiceById(workspaceId, id),
    update: ({ id }) => servicesApi.updateService(workspaceId, id, values),
  })
  const { selectedMegaCategoryId, setSelectedMegaCategoryId, addService } = useServicesStore.getState()
  addService(service)
  // The list that follows must show it, whatever it was filtered by.
  if (selectedMegaCategoryId !== serviceCategoryId(service)) setSelectedMegaCategoryId(null)
  const isAssigned = await assignToOnlyMember(workspaceId, service.id)

  // The record in the list dates from before the assignment.
  const list = useServicesStore.getState()
  if (isAssigned && list.workspaceId === workspaceId) void list.fetchServices(workspaceId, null, { force: true })

  if (isAssigned || selectedWorkspaceId() !== workspaceId) {
    toast.success(NEW_SERVICE_COPY.saved)
    return
  }
  toast.success(NEW_SERVICE_COPY.saved, {
    duration: OFFER_SHOWN_MS,
    actionButtonStyle: TOUCH_TOAST_ACTION_STYLE,
    action: { label: SERVICES_COPY.chooseStaff, onClick: () => openPageOf(workspaceId, assignStaffPath(service.id)) },
  })
}
