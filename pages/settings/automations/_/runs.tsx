/*
 * Default-exports the automation runs screen, kept apart from the messages screens.
 */
import { AutomationRunsScreen } from '@/features/automations/runs/automation-runs-page'

export default AutomationRunsScreen
