/*
 * Default-exports the page for one team member, from the team feature.
 */
import { TeamMemberPage } from '@/features/team/member/team-member-page'

export default TeamMemberPage
