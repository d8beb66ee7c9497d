// Whose appointments the calendar shows, and in which colour.
import { parseJson } from '@/core/local-store'
import { comparePersian } from '@/core/persian-order'
import type { ActiveMember } from '@/features/team/workspace-member'
import type { Appointment } from '../appointment'

export interface CalendarStaffMember extends ActiveMember {
  colorSlot: number
}

/** Slots of the service palette, in an order that gives neighbours unlike colours. */
const STAFF_COLOR_ORDER = [7, 1, 5, 10, 2, 9, 3, 6, 11, 4, 8, 12]

const EVERYONE = 'all'
const VIEWER_ALONE = 'me'

export const orderStaff = (members: ActiveMember[]): CalendarStaffMember[] =>
  members
    .filter(({ role }) => role !== 'admin')
    .sort(
      (one, other) =>
        Number(other.role === 'owner') - Number(one.role === 'owner') || comparePersian(one.name, other.name),
    )
    .map((member, position) => ({ ...member, colorSlot: STAFF_COLOR_ORDER[position % STAFF_COLOR_ORDER.length] ?? 1 }))

/** The members that a stored text stands for, in member order; null when it stands for nothing. */
export function readStaffChoice(text: string | null, memberIds: string[], viewerId: string | null): string[] | null {
  if (text === EVERYONE) return memberIds
  if (text?.startsWith('[')) {
    const chosen = parseJson(text)
    return Array.isArray(chosen) ? memberIds.filter((id) => chosen.includes(id)) : null
  }
  const id = text === VIEWER_ALONE ? viewerId : text
  return id && memberIds.includes(id) ? [id] : null
}

/** Everybody is stored as a word, so that a colleague who joins later is shown too. */
export const writeStaffChoice = (chosen: string[], memberIds: string[]) =>
  memberIds.length > 0 && memberIds.every((id) => chosen.includes(id)) ? EVERYONE : JSON.stringify(chosen)

export const isWithAnyOf = ({ services }: Appointment, memberIds: string[]) =>
  services.some(({ staffId }) => staffId !== undefined && memberIds.includes(staffId))

/** The colour of the first member that the appointment's lines name. */
export function staffColorSlot({ services }: Appointment, members: CalendarStaffMember[]): number | null {
  for (const { staffId } of services) {
    const member = members.find(({ id }) => id === staffId)
    if (member) return member.colorSlot
  }
  return null
}
