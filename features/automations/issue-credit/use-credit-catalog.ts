/*
 * Gathers the services and categories for the credit form in two shapes: options with a note for
 * the sheets, and a lookup from id to name for the preview and the issued title. Both follow the
 * two lists as they load, so a name can be undefined at first and appear later.
 */
import { useMegaCategories } from '@/features/services/use-mega-categories'
import { useServices } from '@/features/services/use-services'
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'
import type { CreditNameLookup } from '../credit-wording'
import { ISSUE_SHEET_COPY } from './issue-credit-copy'

const asOption = ({ id, name }: { id: string; name: string }) => ({ value: id, label: name })

/** Why a sheet has nothing to offer. */
function emptyNote(isLoading: boolean, hasFailed: boolean, otherwise?: string) {
  // Loading is tested first, so a list being fetched again after a failure reads as loading.
  if (isLoading) return FEEDBACK_COPY.loading
  return hasFailed ? ISSUE_SHEET_COPY.listFailed : otherwise
}

/** The services and categories that a voucher can be tied to. */
export function useCreditCatalog() {
  const { services, isLoading, loadError, reload: reloadServices } = useServices()
  const { categories, loading, failed, reload: reloadCategories } = useMegaCategories()
  // Only active services can be picked.
  const offered = services.filter(({ isActive }) => isActive)

  // Searches all services, not just the offered ones, so a chosen service that has since become
  // inactive keeps its name.
  const lookup: CreditNameLookup = {
    serviceName: (id) => services.find((service) => service.id === id)?.name,
    categoryName: (id) => categories.find((category) => category.id === id)?.name,
  }

  return {
    lookup,
    services: {
      options: offered.map(asOption),
      description:
        offered.length > 0 ? undefined : emptyNote(isLoading, Boolean(loadError), ISSUE_SHEET_COPY.noServices),
    },
    categories: {
      options: categories.map(asOption),
      description: categories.length > 0 ? undefined : emptyNote(loading, failed),
    },
    // Reloads only the list that failed and leaves the other as it is.
    retryFailed() {
      if (loadError) void reloadServices()
      if (failed) void reloadCategories()
    },
  }
}

export type CreditCatalog = ReturnType<typeof useCreditCatalog>
