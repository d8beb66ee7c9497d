import { apiClient, SILENT } from '@/core/api/api-client'
import { readFields, readText, readWebAddress } from '@/core/api/read-answer'
import { restPath } from '@/core/api/rest-path'
import { type NotificationChannel, readPreferenceItem, readPreferences } from './notification-preferences'

export interface BaleLink {
  url: string
  expiresAt: string | null
}

export interface PushSubscriptionBody {
  endpoint: string
  expirationTime: number | null
  keys: { p256dh: string; auth: string }
}

/** Every call is silent: the caller says what failed. Bale and push belong to the account, not to a workspace. */
export const notificationPreferencesApi = {
  async getPreferences(workspaceId: string) {
    const params = { workspaceId, _fresh: Date.now() }
    return readPreferences(await apiClient.get('/notification-preferences', { ...SILENT, params }))
  },

  /** `offChannels` is the whole list, not the change. */
  async updatePreference(workspaceId: string, typeKey: string, offChannels: NotificationChannel[]) {
    const path = restPath`/notification-preferences/${typeKey}`
    const answer = await apiClient.put(path, { offChannels }, { ...SILENT, params: { workspaceId } })
    return readPreferenceItem(readFields(answer).item ?? answer)
  },

  async createBaleLink(): Promise<BaleLink> {
    const answer = readFields(await apiClient.post('/messengers/bale/link', undefined, SILENT))
    const url = readWebAddress(answer.url)
    if (!url) throw new Error('Bale link without url')
    return { url, expiresAt: readText(answer.expiresAt) }
  },

  async unlinkBale() {
    await apiClient.delete('/messengers/bale', SILENT)
  },

  /** Resolves with the number of the account's devices that receive push. */
  async savePushSubscription(body: PushSubscriptionBody) {
    const answer = readFields(await apiClient.post('/push-subscriptions', body, SILENT))
    const deviceCount = Number(answer.deviceCount ?? Number.NaN)
    return Number.isFinite(deviceCount) ? deviceCount : null
  },

  async deletePushSubscription(endpoint: string) {
    await apiClient.delete('/push-subscriptions', { ...SILENT, body: { endpoint } })
  },
}
