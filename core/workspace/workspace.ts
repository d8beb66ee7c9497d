export type WorkspaceRole = 'owner' | 'admin' | 'staff'
export type WorkspaceMode = 'team' | 'solo'

/** Which online bookings wait for the business's approval. */
export type BookingApproval = 'manual' | 'returning_auto' | 'always_auto'

/** A business in the switcher. */
export interface WorkspaceEntry {
  id: string
  name: string
  role: WorkspaceRole
  isActive: boolean
}

/** What the subscription allows: working alone, or with so many staff members. */
export interface WorkspaceSeats {
  mode: WorkspaceMode
  allowedStaffCount: number
}

/** The server's record, kept whole. The seats come from the subscription and are missing when that read failed. */
export interface Workspace extends Partial<WorkspaceSeats> {
  id: string
  name: string
  businessType?: string | null
  businessTypeLabel?: string | null
  bookingApproval?: BookingApproval
  features?: Record<string, boolean | undefined>
  /** Some answers name the members, under one of these two. */
  users?: unknown
  members?: unknown
}
