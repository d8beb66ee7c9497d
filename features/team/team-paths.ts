/*
 * Builds the team's routes on the catalog's path; a member's id is escaped into the query.
 */
import { getTool } from '@/shell/base/navigation/catalog'

export const TEAM_PATH = getTool('staff').href
export const ADD_MEMBER_PATH = `${TEAM_PATH}/new`
export const memberPath = (memberId: string) => `${TEAM_PATH}/member?id=${encodeURIComponent(memberId)}`
