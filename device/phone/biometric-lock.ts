import { secureStorage } from '@/core/session/secure-storage'
import { VorlaBiometric } from '../native-plugins'

const LOCK_KEY = 'biometric-lock'

/** After an absence this long the lock closes again. */
export const RELOCK_AFTER_MS = 60_000

export const isBiometricLockOn = async () => (await secureStorage.getItem(LOCK_KEY)) === '1'

export const setBiometricLock = (isOn: boolean) => secureStorage.setItem(LOCK_KEY, isOn ? '1' : null)

export const biometricAvailability = () => VorlaBiometric.isAvailable()

/** Shows the system's fingerprint, face or screen-lock prompt. Rejects when the plugin fails. */
export const unlockWithBiometric = async () => (await VorlaBiometric.authenticate()).success
