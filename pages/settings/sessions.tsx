/*
 * Default-exports the sessions page, which belongs to the account feature.
 */
import { SessionsPage } from '@/features/account/sessions/sessions-page'

export default SessionsPage
