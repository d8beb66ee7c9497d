import { apiClient, SILENT } from '@/core/api/api-client'
import { isNativeApp } from '@/core/app-info'
import { isAppError } from '@/core/errors/app-error'
import { whenTokensSaved } from '@/core/session/secure-storage'

let binding: Promise<void> | null = null

async function bind() {
  const { VorlaAuth } = await import('../native-plugins')
  await whenTokensSaved()
  const { publicKey, bound } = await VorlaAuth.getDevicePublicKey()
  if (bound) return
  await apiClient.post('/v2/auth/device-key', { publicKey }, SILENT).catch((error) => {
    if (!isAppError(error) || error.code !== 'DEVICE_KEY_ALREADY_SET') throw error
  })
  await VorlaAuth.setDeviceBound({ bound: true })
}

/** Hands the phone's public key to the server once. Never rejects: the next sign-in or start tries again. */
export async function bindDeviceKey(): Promise<void> {
  if (!isNativeApp()) return
  binding ??= bind()
    .catch(() => {})
    .finally(() => {
      binding = null
    })
  return binding
}
