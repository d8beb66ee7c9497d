/*
 * Lists the page's sections in their resolved order, with a switch to show each one and arrows to
 * move it. The rows keep no state: they report a toggle or a step, SectionList adds the section's
 * key, and the parent applies it. Hidden sections stay in the list, so they can be moved and shown
 * again.
 */
import { ArrowDown, ArrowUp } from 'lucide-react'
import { useId } from 'react'
import { PAGE_SECTION_LABELS, type PageSectionKey } from '@/features/page-look/page-theme-config'
import type { ResolvedPageTheme } from '@/features/page-look/resolve-page-theme'
import { Button } from '@/kit/actions/button'
import { Switch } from '@/kit/forms/switch'
import { cn } from '@/kit/foundation/cn'
import { SECTIONS_COPY } from '../theme-copy'

interface SectionRowProps {
  section: PageSectionKey
  index: number
  total: number
  hidden: boolean
  onToggle: (hidden: boolean) => void
  /**
   * The step is -1 for up and 1 for down, relative to the current place.
   */
  onMove: (delta: number) => void
}

/**
 * The switch stands for shown while the data stores hidden, so the value is inverted both when
 * read and when reported. At the ends the outward arrow is disabled: of four sections, index 0
 * cannot go up and index 3 cannot go down. A lone section has both arrows disabled.
 */
function SectionRow({ section, index, total, hidden, onToggle, onMove }: SectionRowProps) {
  const switchId = useId()
  const label = PAGE_SECTION_LABELS[section]
  // The const assertion keeps the literal types, which spreading into Button needs; plain strings
  // would be too wide for a variant.
  const arrow = { variant: 'ghost', size: 'icon', className: 'lg:size-9' } as const
  return (
    <li className="flex min-h-14 items-center">
      <Switch
        id={switchId}
        aria-label={SECTIONS_COPY.show(label)}
        checked={!hidden}
        onCheckedChange={(shown) => onToggle(!shown)}
      />
      <label htmlFor={switchId} className="flex min-w-0 flex-1 flex-col px-3 py-1">
        <span className={cn('font-medium', hidden && 'text-ink-3')}>{label}</span>
        {hidden && <span className="text-ink-3 text-micro">{SECTIONS_COPY.hidden}</span>}
      </label>
      <Button {...arrow} aria-label={SECTIONS_COPY.moveUp(label)} disabled={index === 0} onClick={() => onMove(-1)}>
        <ArrowUp />
      </Button>
      <Button
        {...arrow}
        aria-label={SECTIONS_COPY.moveDown(label)}
        disabled={index === total - 1}
        onClick={() => onMove(1)}
      >
        <ArrowDown />
      </Button>
    </li>
  )
}

interface SectionListProps {
  resolved: ResolvedPageTheme
  onToggle: (section: PageSectionKey, hidden: boolean) => void
  onMove: (section: PageSectionKey, delta: number) => void
}

/**
 * Rows are keyed by section rather than index, so a row keeps its DOM elements when the order
 * changes. The index and total count hidden sections too, in line with the order that is being
 * edited.
 */
export function SectionList({ resolved: { sections }, onToggle, onMove }: SectionListProps) {
  return (
    <ol aria-label={SECTIONS_COPY.title} className="divide-y rounded-card bg-surface py-1 ps-4 pe-2 shadow-card">
      {sections.order.map((section, index) => (
        <SectionRow
          key={section}
          section={section}
          index={index}
          total={sections.order.length}
          hidden={sections.hidden.includes(section)}
          onToggle={(hidden) => onToggle(section, hidden)}
          onMove={(delta) => onMove(section, delta)}
        />
      ))}
    </ol>
  )
}
