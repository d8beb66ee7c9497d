/*
 * Shows one filter chip per category in use, with its number of services, after a chip for all of
 * them. While the categories load, placeholders hold the row; if there are none, nothing is shown.
 */
import { Skeleton } from '@/kit/feedback/skeleton'
import { FilterChips } from '@/kit/stats/filter-chips'
import { type Service, servicesInCategory } from '../service'
import { CATEGORY_CHIPS_COPY } from '../services-copy'
import type { useMegaCategories } from '../use-mega-categories'

/**
 * Stands for no filter among the chip values, which are strings; null is translated to it and
 * back.
 */
const ALL = ''

interface CategoryChipsProps {
  services: Service[]
  megaCategories: ReturnType<typeof useMegaCategories>
  selectedId: string | null
  onSelect: (categoryId: string | null) => void
}

export function CategoryChips({ services, megaCategories, selectedId, onSelect }: CategoryChipsProps) {
  const { categories, loading } = megaCategories
  if (loading) {
    return (
      <div role="status" aria-label={CATEGORY_CHIPS_COPY.loading} className="flex gap-2 *:h-11 *:w-20 *:rounded-full">
        <Skeleton />
        <Skeleton />
        <Skeleton />
      </div>
    )
  }
  if (categories.length === 0) return null

  // Categories without services get no chip. The counts come from the full list passed in, so they
  // do not shrink when a chip is chosen.
  const inUse = categories.flatMap(({ id, name }) => {
    const count = servicesInCategory(services, id).length
    return count > 0 ? [{ value: id, label: CATEGORY_CHIPS_COPY.chip(name, count) }] : []
  })
  return (
    <FilterChips
      label={CATEGORY_CHIPS_COPY.label}
      options={[{ value: ALL, label: CATEGORY_CHIPS_COPY.chip(CATEGORY_CHIPS_COPY.all, services.length) }, ...inUse]}
      value={selectedId ?? ALL}
      onChange={(id) => onSelect(id === ALL ? null : id)}
      className="no-scrollbar -mx-4 -my-1 flex-nowrap overflow-x-auto px-4 py-1 *:shrink-0"
    />
  )
}
