import { ok } from '../platform/answers'
import { type Area, route } from '../platform/route'
import { depositSettingsOf } from '../records/deposit-settings'

export const depositsArea: Area = {
  routes: [
    route('GET /workspace/:workspaceId/deposit-settings', { need: 'member' }, ({ store, workspace }) =>
      ok({ settings: depositSettingsOf(store, workspace.id) }),
    ),
  ],
}
