import { appApi } from '../app-api'
import { VorlaWidgets, type WidgetKind } from '../native-plugins'

let newestSync = 0

/** Hands the home screen's widgets the day of a workspace, or with null empties them. After a failure they stay as they are. */
export async function syncWidgets(workspaceId: string | null): Promise<void> {
  const sync = ++newestSync
  try {
    if (!workspaceId) return await VorlaWidgets.update({ workspaceId: null, state: 'signed_out' })
    const summary = await appApi.widgetSummary(workspaceId)
    // A slow answer must not bring back the customers of a business that the user has left.
    if (sync === newestSync) await VorlaWidgets.update({ workspaceId, state: 'ok', summary })
  } catch {}
}

/** The lock screen's notice of the next appointment. */
export const getWorkday = () => VorlaWidgets.getWorkday()
export const setWorkday = (enabled: boolean) => VorlaWidgets.setWorkday({ enabled })

/** True when the system's dialog was shown. */
export const pinWidget = async (kind: WidgetKind) => (await VorlaWidgets.pin({ kind })).requested
