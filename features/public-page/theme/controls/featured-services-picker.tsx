/*
 * Loads a workspace's services and lets the active ones be ticked as featured, up to a maximum,
 * with a number showing each one's place. The parent holds the ids, and their order is the order
 * of ticking. A failed load, a pending load and an empty list each return early, so the list is
 * drawn only with services to show.
 */
import { useId } from 'react'
import { toPersianDigits } from '@/core/digits'
import { useRead } from '@/core/use-read'
import { PAGE_FEATURED_MAX } from '@/features/page-look/page-theme-config'
import { servicesApi } from '@/features/services/services-api'
import { Skeleton } from '@/kit/feedback/skeleton'
import { Checkbox } from '@/kit/forms/checkbox'
import { FEATURED_COPY } from '../theme-copy'

interface FeaturedServicesPickerProps {
  workspaceId: string
  featured: string[]
  /**
   * Receives the whole new list, not a difference. Ids of deleted services are already left out of
   * it, so they leave the parent's list with the next change.
   */
  onChange: (ids: string[]) => void
}

const NOTE = 'text-body-sm text-ink-2'

export function FeaturedServicesPicker({ workspaceId, featured, onChange }: FeaturedServicesPickerProps) {
  const idPrefix = useId()
  const { status, data: services } = useRead(servicesApi.getServices, workspaceId)

  // Tested before the data, because a failed load without data would otherwise show the skeleton
  // rows for good.
  if (status === 'failed') return <p className={NOTE}>{FEATURED_COPY.loadFailed}</p>
  if (!services) {
    return (
      <div aria-busy className="flex flex-col gap-2">
        {[1, 2, 3].map((row) => (
          <Skeleton key={row} className="h-11" />
        ))}
      </div>
    )
  }

  const active = services.filter(({ isActive }) => isActive)
  if (active.length === 0) return <p className={NOTE}>{FEATURED_COPY.empty}</p>
  // A service that is only switched off keeps its place for when it comes back; a deleted one would hold it for good.
  const chosen = featured.filter((id) => services.some((service) => service.id === id))

  return (
    <div className="flex flex-col gap-3">
      <p className={NOTE}>{FEATURED_COPY.help(PAGE_FEATURED_MAX)}</p>
      <ul className="divide-y rounded-card bg-surface px-4 py-1 shadow-card">
        {active.map(({ id, name }) => {
          // A missing id gives -1 and so place 0, which means not chosen. Places count inactive
          // services as well: in ['off', 'b', 'a'], 'b' is 2, and unticking it moves 'a' from 3 to
          // 2. At the maximum, just the unticked boxes are disabled, so one can still be given up.
          const place = chosen.indexOf(id) + 1
          return (
            <li key={id} className="flex items-center gap-3 has-disabled:text-ink-3">
              <Checkbox
                id={`${idPrefix}${id}`}
                checked={place > 0}
                disabled={!place && chosen.length >= PAGE_FEATURED_MAX}
                onCheckedChange={(checked) =>
                  onChange(checked ? [...chosen, id] : chosen.filter((each) => each !== id))
                }
              />
              <label htmlFor={`${idPrefix}${id}`} className="min-w-0 flex-1 truncate py-2.5 font-medium">
                {name}
              </label>
              {place > 0 && (
                <span className="grid size-6 shrink-0 place-items-center rounded-full bg-identity-soft font-bold text-identity-ink text-micro">
                  {toPersianDigits(place)}
                </span>
              )}
            </li>
          )
        })}
      </ul>
    </div>
  )
}
