/*
 * Default-exports the automation templates screen, a neighbour of the automations screen.
 */
import { AutomationTemplatesScreen } from '@/features/automations/messages/automation-templates-page'

export default AutomationTemplatesScreen
