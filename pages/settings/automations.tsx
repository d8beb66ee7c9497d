/*
 * Default-exports the automations screen from the feature's messages folder.
 */
import { AutomationsScreen } from '@/features/automations/messages/automations-page'

export default AutomationsScreen
