/*
 * Default-exports the team members page; the address says workspace users instead.
 */
import { TeamMembersPage } from '@/features/team/list/team-members-page'

export default TeamMembersPage
