/*
 * Default-exports the page that adds a team member, without props.
 */
import { AddTeamMemberPage } from '@/features/team/add/add-team-member-page'

export default AddTeamMemberPage
