/*
 * Decides whose appointments the calendar shows and remembers that choice for each workspace. The
 * stored text is checked against the current members and falls back to a default by role. The
 * resulting selection drives the appointment filter, the flags and the one member whose off hours
 * are loaded. With the filter off the selection is empty while everyone is true, so callers must
 * look at everyone first.
 */
import { useCallback, useMemo, useState } from 'react'
import { localStore } from '@/core/local-store'
import { useWorkspaceMembers } from '@/features/team/use-workspace-members'
import type { Appointment } from '../appointment'
import { isWithAnyOf, orderStaff, readStaffChoice, staffColorSlot, writeStaffChoice } from './staff-choice'
import { useMemberOffRanges } from './use-member-off-ranges'

function useStoredChoice(workspaceId: string | null) {
  // Without a workspace the key is falsy, so nothing is read from storage and store does nothing.
  const key = workspaceId && `calendar-staff-filter:${workspaceId}`
  const read = () => ({ key, text: key && localStore.get(key) })
  const [choice, setChoice] = useState(read)
  // Setting state while rendering makes React render again before it commits, so the former
  // workspace's choice does not reach the screen.
  if (choice.key !== key) setChoice(read)

  function store(text: string) {
    if (!key) return
    setChoice({ key, text })
    localStore.set(key, text)
  }
  return [choice.text, store] as const
}

/** With fewer than two members who take appointments it is off, and changes nothing. */
export function useCalendarStaffFilter(selectedDate: string) {
  const { workspaceId, activeMembers, viewerId, viewerRole } = useWorkspaceMembers()
  const [storedText, store] = useStoredChoice(workspaceId)

  const members = useMemo(() => orderStaff(activeMembers), [activeMembers])
  const memberIds = useMemo(() => members.map(({ id }) => id), [members])
  const enabled = members.length >= 2
  const viewerIsMember = viewerId !== null && memberIds.includes(viewerId)
  // A staff viewer who is among the members starts with only themselves, anybody else with all
  // members.
  const defaultSelection = useMemo(
    () => (viewerRole === 'staff' && viewerId && viewerIsMember ? [viewerId] : memberIds),
    [viewerRole, viewerId, viewerIsMember, memberIds],
  )
  const selection = useMemo(
    () => (enabled ? (readStaffChoice(storedText, memberIds, viewerId) ?? defaultSelection) : []),
    [enabled, storedText, memberIds, viewerId, defaultSelection],
  )

  const everyone = !enabled || selection.length === members.length
  // Set only when exactly one member is selected; none or several give null, and then no off hours
  // are loaded.
  const memberId = (selection.length === 1 && selection[0]) || null
  const { memberOffRanges } = useMemberOffRanges(workspaceId, selectedDate, enabled, memberId)

  /** A pending request stays whoever it is for: anybody may answer it. */
  const filterAppointments = useCallback(
    (list: Appointment[]) =>
      everyone ? list : list.filter((visit) => visit.status === 'pending' || isWithAnyOf(visit, selection)),
    [everyone, selection],
  )
  const colorSlotOf = useCallback(
    (appointment: Appointment) => (enabled ? staffColorSlot(appointment, members) : null),
    [enabled, members],
  )

  return {
    enabled,
    members,
    viewerId,
    viewerIsMember,
    selection,
    setSelection: (ids: string[]) => store(writeStaffChoice(ids, memberIds)),
    defaultSelection,
    everyone,
    memberId,
    showsViewerBlocks: everyone || (viewerId !== null && selection.includes(viewerId)),
    memberOffRanges,
    filterAppointments,
    colorSlotOf,
  }
}

export type CalendarStaffFilter = ReturnType<typeof useCalendarStaffFilter>
