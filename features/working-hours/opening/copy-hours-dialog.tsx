/*
 * Copies one weekday's opening hours to other weekdays that the user picks in a dialog. Opening it
 * preselects days; applying first validates the ranges on the page, then hands them with the
 * chosen days to the copier. The dialog closes when at least one day was saved and none failed,
 * and otherwise stays open with a message.
 */
import { Copy } from 'lucide-react'
import { useState } from 'react'
import { Button } from '@/kit/actions/button'
import { toast } from '@/kit/feedback/toast'
import { FieldError } from '@/kit/forms/field'
import { ToggleGroup, ToggleGroupItem } from '@/kit/forms/toggle-group'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogFooter,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import { useSave } from '@/shell/base/use-save'
import { type DayRange, getWeekDayLabel, WEEKDAYS } from '../working-hours'
import { COPY_HOURS_COPY } from '../working-hours-copy'
import { createHoursCopier } from './hours-copier'

/**
 * Weekdays are numbered differently here than by Date.getDay, where Friday is 5.
 */
const FRIDAY = 6

interface CopyHoursDialogProps {
  workspaceId: string
  weekday: number
  ranges: readonly DayRange[]
  /** Shows the ranges' errors on the page; true when there are none. */
  validate: () => boolean
  /** A closed day has no hours to copy. */
  hidden: boolean
  disabled: boolean
}

/** The dialog with the button that opens it. */
export function CopyHoursDialog({ workspaceId, weekday, ranges, validate, hidden, disabled }: CopyHoursDialogProps) {
  const otherDays = WEEKDAYS.filter((day) => day !== weekday)
  // The initializer runs once, so one copier serves every attempt while this is mounted. It keeps
  // the workspaceId of the first render.
  const [copyHours] = useState(() => createHoursCopier(workspaceId))
  const [open, setOpen] = useState(false)
  // Weekdays as strings, since the toggle group works with string values. apply turns them back by
  // filtering otherDays, which also keeps the weekdays in order.
  const [chosen, setChosen] = useState<string[]>([])
  const { busy, failure, setFailure, save } = useSave({ failureText: COPY_HOURS_COPY.failed })
  // Comes after the hooks, so the copier survives a day being closed and opened again.
  if (hidden) return null

  function start() {
    setFailure(null)
    // Every other day except Friday starts out chosen: from weekday 2, all but 2 and 6. Friday can
    // still be added by hand.
    setChosen(otherDays.filter((day) => day !== FRIDAY).map(String))
    setOpen(true)
  }

  function apply() {
    // The errors are on the page behind the dialog, so it closes to reveal them and nothing is
    // sent.
    if (!validate()) return setOpen(false)
    void save(async () => {
      const weekdays = otherDays.filter((day) => chosen.includes(String(day)))
      const { failures, unchanged } = await copyHours(ranges, weekdays)
      // Checked first, so a single failed day outweighs those that were saved.
      if (failures > 0) return setFailure(COPY_HOURS_COPY.partlyFailed)
      const left = unchanged.map(getWeekDayLabel)
      // With three days chosen and three unchanged, nothing was saved and the dialog stays open.
      // With one of three unchanged, the toast names that day and the dialog closes. The button is
      // disabled without a choice, so two empty lists don't meet here.
      if (left.length === weekdays.length) return setFailure(COPY_HOURS_COPY.nothingSaved(left))
      toast.success(left.length > 0 ? COPY_HOURS_COPY.savedExcept(left) : COPY_HOURS_COPY.saved)
      setOpen(false)
    })
  }

  return (
    <>
      <Button
        type="button"
        variant="text"
        className="self-start px-4"
        aria-haspopup="dialog"
        onClick={start}
        disabled={disabled}
      >
        <Copy />
        {COPY_HOURS_COPY.action}
      </Button>
      <ResponsiveDialog open={open} onOpenChange={(next) => busy || setOpen(next)} dismissible={!busy}>
        <ResponsiveDialogContent>
          <ResponsiveDialogHeader>
            <ResponsiveDialogTitle>{COPY_HOURS_COPY.title}</ResponsiveDialogTitle>
          </ResponsiveDialogHeader>
          <ToggleGroup
            type="multiple"
            variant="outline"
            spacing={2}
            className="grid w-full grid-cols-3 large-text:grid-cols-1"
            aria-label={COPY_HOURS_COPY.days}
            value={chosen}
            onValueChange={setChosen}
            disabled={busy}
          >
            {otherDays.map((day) => (
              <ToggleGroupItem key={day} value={String(day)}>
                {getWeekDayLabel(day)}
              </ToggleGroupItem>
            ))}
          </ToggleGroup>
          <FieldError className="mt-4">{failure}</FieldError>
          <ResponsiveDialogFooter>
            <Button type="button" onClick={apply} busy={busy} disabled={chosen.length === 0}>
              {COPY_HOURS_COPY.apply}
            </Button>
          </ResponsiveDialogFooter>
        </ResponsiveDialogContent>
      </ResponsiveDialog>
    </>
  )
}
