/*
 * A toolbar button that opens a sheet of checkboxes, for any filter whose values are strings. The
 * caller owns the selection and gets a whole new array at each tick, so the list, the summary on
 * the button and the calendar can follow while the sheet is still open. Only whether the sheet is
 * open is kept here.
 */
import { ChevronDown } from 'lucide-react'
import { useState } from 'react'
import { Button } from '@/kit/actions/button'
import { Checkbox } from '@/kit/forms/checkbox'
import { cn } from '@/kit/foundation/cn'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogFooter,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import { FILTER_COPY } from './header-copy'
import { ToolbarButton } from './toolbar-button'

interface FilterOption<Value> {
  /**
   * Must be unique among the options: it is the row's React key and also forms the id that ties
   * the label to its checkbox.
   */
  value: Value
  label: string
  /** The palette slot in which the calendar paints this choice. */
  colorSlot?: number
}

interface FilterSheetProps<Value extends string> {
  label: string
  options: FilterOption<Value>[]
  selectedValues: Value[]
  /** Told of every change at once: there is nothing to confirm or cancel. */
  onSelectedValuesChange: (values: Value[]) => void
  /**
   * Without these the reset button is not drawn. An empty array still draws it, and a press then
   * clears the selection.
   */
  defaultValues?: Value[]
  /**
   * Makes the text beside the label on the button. It gets the options too, so that it can show
   * names and not just a number.
   */
  summaryFormatter: (selected: Value[], options: FilterOption<Value>[]) => string
}

export function FilterSheet<Value extends string>({
  label,
  options,
  selectedValues,
  onSelectedValuesChange: select,
  defaultValues,
  summaryFormatter,
}: FilterSheetProps<Value>) {
  // Closing the sheet changes nothing but this, as every choice has already been passed on.
  const [open, setOpen] = useState(false)

  // Builds a new array and leaves the caller's untouched. A ticked value goes to the end, so the
  // order is that of ticking and not of the options: with b selected, ticking a gives b, a.
  // Unticking the last value passes on an empty array.
  const toggle = (value: Value, isTicked: boolean) =>
    select(isTicked ? [...selectedValues, value] : selectedValues.filter((selected) => selected !== value))

  return (
    <>
      <ToolbarButton aria-haspopup="dialog" aria-expanded={open} className="pe-2" onClick={() => setOpen(true)}>
        {label} <span className="text-ink-2">{summaryFormatter(selectedValues, options)}</span>
        <ChevronDown className={cn('transition-transform', open && 'rotate-180')} />
      </ToolbarButton>
      <ResponsiveDialog open={open} onOpenChange={setOpen}>
        <ResponsiveDialogContent className="sm:max-w-sm">
          <ResponsiveDialogHeader>
            <ResponsiveDialogTitle>{label}</ResponsiveDialogTitle>
          </ResponsiveDialogHeader>
          <div className="mb-3 flex flex-wrap gap-2 pt-1">
            <ToolbarButton variant="neutral" onClick={() => select(options.map(({ value }) => value))}>
              {FILTER_COPY.selectAll}
            </ToolbarButton>
            {defaultValues && (
              <ToolbarButton variant="neutral" onClick={() => select([...defaultValues])}>
                {FILTER_COPY.reset}
              </ToolbarButton>
            )}
          </div>
          <ul className="divide-y rounded-card bg-surface px-4 shadow-card">
            {options.map(({ value, label, colorSlot }) => (
              <li key={value} className="flex items-center gap-3">
                <Checkbox
                  id={`filter-sheet-${value}`}
                  checked={selectedValues.includes(value)}
                  onCheckedChange={(isTicked) => toggle(value, isTicked)}
                />
                <label
                  htmlFor={`filter-sheet-${value}`}
                  className="flex min-h-12 min-w-0 flex-1 cursor-pointer items-center justify-between gap-3 font-medium large-text:py-2"
                >
                  <span className="truncate large-text:whitespace-normal">{label}</span>
                  {colorSlot && (
                    <span
                      className="size-3 shrink-0 rounded-full"
                      style={{ background: `var(--color-svc-${colorSlot})` }}
                    />
                  )}
                </label>
              </li>
            ))}
          </ul>
          <ResponsiveDialogFooter>
            <Button onClick={() => setOpen(false)}>{FILTER_COPY.done}</Button>
          </ResponsiveDialogFooter>
        </ResponsiveDialogContent>
      </ResponsiveDialog>
    </>
  )
}
