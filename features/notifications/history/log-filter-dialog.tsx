/*
 * Offers the history's filters as three groups of tiles in a dialog behind a button. The filters
 * themselves belong to the parent: they come in as props, and each choice goes out as a partial
 * change, which comes back as new props and marks the chosen tile. A status or channel that is not
 * set is shown as the ALL tile, and a chosen value passes through unlessAll on its way out.
 */
import { ListFilter } from 'lucide-react'
import { useState } from 'react'
import { Button } from '@/kit/actions/button'
import { ChoiceGroup, ChoiceTile } from '@/kit/forms/choice-group'
import { SectionHeader } from '@/kit/lists/section-header'
import {
  ResponsiveDialog,
  ResponsiveDialogBody,
  ResponsiveDialogClose,
  ResponsiveDialogContent,
  ResponsiveDialogFooter,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
  ResponsiveDialogTrigger,
} from '@/kit/overlays/responsive-dialog'
import { HISTORY_COPY, LOG_CHANNEL_OPTIONS, LOG_PERIOD_OPTIONS, LOG_STATUS_LABELS } from './history-copy'
import { ALL, type LogFilters, periodFilters, selectedPeriod, unlessAll } from './log-filters'
import { channelLabel, statusLabel } from './log-texts'

interface FilterTilesProps {
  heading: string
  label?: string
  /**
   * Each option is spread into its tile, which is why the dialog strips the periods down to value
   * and label first: daysBack would otherwise be passed along as a prop.
   */
  options: { value: string; label: string }[]
  /**
   * Undefined when the current filters match none of the offered periods; then no tile of that
   * group is given as chosen.
   */
  value: string | undefined
  /**
   * Receives the tile's raw value, ALL included; turning it into a filter is left to the caller.
   */
  onChoose: (value: string) => void
}

/**
 * The label names the group for assistive technology and falls back to the heading. Only the
 * status group passes a fuller one.
 */
function FilterTiles({ heading, label = heading, options, value, onChoose }: FilterTilesProps) {
  return (
    <section className="flex flex-col gap-1">
      <SectionHeader as="h3" title={heading} />
      <ChoiceGroup layout="grid" aria-label={label} value={value} onValueChange={onChoose}>
        {options.map((option) => (
          <ChoiceTile key={option.value} {...option} />
        ))}
      </ChoiceGroup>
    </section>
  )
}

/**
 * The Set keeps the first of equal values and their order. With "sms" and "voice" seen in the
 * list, the five usual channels grow to six: "sms" is already there and "voice" goes to the end.
 * Without it, two tiles would share one key and one value.
 */
const optionsOf = (values: string[], labelOf: (value: string) => string) =>
  [...new Set(values)].map((value) => ({ value, label: value === ALL ? HISTORY_COPY.all : labelOf(value) }))

interface LogFilterDialogProps {
  filters: LogFilters
  /** Channels met in the list, offered beside the usual ones. */
  seenChannels: string[]
  /**
   * Carries just the filters that a choice touches, so the parent has to merge it into the others
   * rather than replace them.
   */
  onChange: (changes: Partial<LogFilters>) => void
}

/** The filter button with its dialog. A choice applies at once, and the dialog stays open for the next. */
export function LogFilterDialog({ filters, seenChannels, onChange }: LogFilterDialogProps) {
  // Kept apart from the filters, so new filters from the parent redraw the tiles without closing
  // the dialog.
  const [open, setOpen] = useState(false)
  return (
    <ResponsiveDialog open={open} onOpenChange={setOpen}>
      <ResponsiveDialogTrigger asChild>
        <Button variant="outline" className="text-sm">
          <ListFilter data-icon="inline-start" />
          {HISTORY_COPY.filter}
        </Button>
      </ResponsiveDialogTrigger>
      <ResponsiveDialogContent>
        <ResponsiveDialogHeader>
          <ResponsiveDialogTitle>{HISTORY_COPY.filter}</ResponsiveDialogTitle>
        </ResponsiveDialogHeader>
        <ResponsiveDialogBody className="flex flex-col gap-4">
          <FilterTiles
            heading={HISTORY_COPY.status}
            label={HISTORY_COPY.statusLabel}
            options={optionsOf([ALL, ...Object.keys(LOG_STATUS_LABELS)], statusLabel)}
            value={filters.status ?? ALL}
            onChoose={(status) => onChange({ status: unlessAll(status) })}
          />
          <FilterTiles
            heading={HISTORY_COPY.channel}
            options={optionsOf([...LOG_CHANNEL_OPTIONS, ...seenChannels], channelLabel)}
            value={filters.channel ?? ALL}
            onChoose={(channel) => onChange({ channel: unlessAll(channel) })}
          />
          <FilterTiles
            heading={HISTORY_COPY.period}
            options={LOG_PERIOD_OPTIONS.map(({ value, label }) => ({ value, label }))}
            value={selectedPeriod(filters)?.value}
            onChoose={(period) => onChange(periodFilters(period))}
          />
        </ResponsiveDialogBody>
        <ResponsiveDialogFooter>
          <ResponsiveDialogClose asChild>
            <Button>{HISTORY_COPY.done}</Button>
          </ResponsiveDialogClose>
        </ResponsiveDialogFooter>
      </ResponsiveDialogContent>
    </ResponsiveDialog>
  )
}
