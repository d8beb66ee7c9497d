/*
 * Shows the services of the current workspace with a category filter, a hint about services
 * without staff, and the sheets for deleting and for choosing staff. The error and the chosen
 * category live in the services store, while the targets of the two sheets are local state. A
 * viewer flagged as staff gets the list without its actions. Without a workspace a notice takes
 * the place of it all.
 */
import { CircleAlert } from 'lucide-react'
import { useEffect, useState } from 'react'
import { useQuery, useRouter } from '@/core/router'
import { useWorkspaceAccess } from '@/core/workspace/use-workspace-access'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Alert, AlertDescription } from '@/kit/feedback/alert'
import { ErrorState } from '@/kit/feedback/error-state'
import { ListSkeleton } from '@/kit/feedback/list-skeleton'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'
import { PageHeader } from '@/shell/base/page-header'
import { type Service, servicesInCategory } from '../service'
import { editServicePath, NEW_SERVICE_PATH, SERVICES_PATH } from '../service-paths'
import { SERVICES_COPY } from '../services-copy'
import { useServicesStore } from '../services-store'
import { useMegaCategories } from '../use-mega-categories'
import { useServices } from '../use-services'
import { CategoryChips } from './category-chips'
import { DeleteServiceSheet } from './delete-service-sheet'
import { NoStaffHint } from './no-staff-hint'
import { AddServiceButton, ServiceList } from './service-list'
import { ServiceStaffDialog } from './service-staff-dialog'

export function ServicesPage() {
  const workspaceId = useWorkspaceId()
  // The key remounts the content for another workspace, so no open sheet or target carries over
  // from the last one.
  return (
    <div className="flex flex-col gap-4">
      {workspaceId ? (
        <WorkspaceServices key={workspaceId} workspaceId={workspaceId} />
      ) : (
        <>
          <PageHeader title={SERVICES_COPY.title} />
          <NoWorkspaceNotice />
        </>
      )}
    </div>
  )
}

/** The service whose members are being chosen. "?assign=" names one, which opens as soon as the list has it. */
function useStaffTarget(services: Service[]) {
  const router = useRouter()
  const askedId = useQuery().get('assign')
  const [target, setTarget] = useState<{ serviceId: string; open: boolean } | null>(null)
  // Turns true once the list holds the asked service; an id that is not listed opens nothing.
  const isListed = services.some(({ id }) => id === askedId)

  // Taking the query out of the address ends the request: the next run finds no id and returns, so
  // closing the dialog does not open it again. Replacing the entry also keeps Back from leading to
  // the old address.
  useEffect(() => {
    if (!askedId || !isListed) return
    router.replace(SERVICES_PATH)
    setTarget({ serviceId: askedId, open: true })
  }, [askedId, isListed, router])

  return [target, setTarget] as const
}

function WorkspaceServices({ workspaceId }: { workspaceId: string }) {
  const router = useRouter()
  const { isStaff } = useWorkspaceAccess()
  const { services, isLoading, loadError, reload } = useServices()
  const error = useServicesStore((state) => state.error)
  const setError = useServicesStore((state) => state.setError)
  const megaCategories = useMegaCategories()
  const selectedId = useServicesStore((state) => state.selectedMegaCategoryId)
  // Without the chips nobody could see that the list is filtered, nor undo it.
  const categoryId = megaCategories.failed ? null : selectedId
  const selectCategory = useServicesStore((state) => state.setSelectedMegaCategoryId)
  const [deleteTarget, setDeleteTarget] = useState<Service | null>(null)
  const [staffTarget, setStaffTarget] = useStaffTarget(services)

  // A failure of this visit is no news on the next one.
  useEffect(() => () => setError(null), [setError])

  const add = () => router.push(NEW_SERVICE_PATH)
  const chooseStaff = ({ id }: Service) => setStaffTarget({ serviceId: id, open: true })

  function closeStaffDialog() {
    // Only the open flag changes; the target stays set, which keeps the dialog mounted and the
    // skeleton away during the reload.
    setStaffTarget((target) => target && { ...target, open: false })
    // Reads the store at this moment, not as of the last render, and skips the reload if it
    // already holds another workspace.
    if (useServicesStore.getState().workspaceId === workspaceId) void reload()
  }

  // Takes over the page only when there is nothing to show; with services in hand, a failed reload
  // leaves the cards in place.
  if (loadError && !isLoading && services.length === 0) {
    return (
      <>
        <PageHeader title={SERVICES_COPY.title} />
        <ErrorState title={SERVICES_COPY.loadFailed} body={loadError} onRetry={() => reload()} />
      </>
    )
  }

  // Through the reload after the staff dialog the cards stay, or the scroll position and the focus would go with them.
  const showsSkeleton = isLoading && !staffTarget
  // An empty list has its own add button, so the header leaves its out. While loading this is
  // false and the header keeps the button.
  const isEmpty = !isLoading && services.length === 0

  // The chips get the full list for their counts, the cards the filtered one. A chosen category
  // counts as a filter only if the workspace has services, so an empty workspace is offered the
  // add button rather than a way to clear the filter.
  return (
    <>
      <PageHeader title={SERVICES_COPY.title} actions={!isEmpty && !isStaff && <AddServiceButton onClick={add} />} />
      {error && (
        <Alert variant="destructive">
          <CircleAlert />
          <AlertDescription>{error}</AlertDescription>
        </Alert>
      )}
      {!showsSkeleton && !isStaff && <NoStaffHint services={services} onConnect={chooseStaff} />}
      <CategoryChips
        services={services}
        megaCategories={megaCategories}
        selectedId={categoryId}
        onSelect={selectCategory}
      />
      {showsSkeleton ? (
        <ListSkeleton rows={6} label={SERVICES_COPY.loading} />
      ) : (
        <ServiceList
          services={categoryId ? servicesInCategory(services, categoryId) : services}
          isFiltered={categoryId !== null && services.length > 0}
          onClearFilters={() => selectCategory(null)}
          actions={
            isStaff
              ? undefined
              : {
                  onAdd: add,
                  onEdit: ({ id }) => router.push(editServicePath(id)),
                  onConnect: chooseStaff,
                  onDelete: setDeleteTarget,
                }
          }
        />
      )}
      <DeleteServiceSheet workspaceId={workspaceId} service={deleteTarget} onClose={() => setDeleteTarget(null)} />
      {staffTarget && <ServiceStaffDialog {...staffTarget} workspaceId={workspaceId} onOpenChange={closeStaffDialog} />}
    </>
  )
}
