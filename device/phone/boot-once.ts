import type { ComponentType, ReactNode } from 'react'
import { logger } from '@/core/logger'

export interface Booted {
  /** Missing only when the phone's code could not be loaded; the tokens have then stayed in secure storage too. */
  PhoneRoot?: ComponentType<{ children: ReactNode }>
}

let boot: Promise<Booted> | undefined

async function loadAndBoot() {
  const booted: Booted = {}
  try {
    const [{ bootPhoneApp }, { PhoneRoot }] = await Promise.all([import('./boot-phone-app'), import('./phone-root')])
    booted.PhoneRoot = PhoneRoot
    await bootPhoneApp()
  } catch (cause) {
    logger.error(new Error('[platform] app boot failed', { cause }))
  }
  return booted
}

/** Once per document. A failed boot counts as finished: the panel is more use half set up than not at all. */
export function bootOnce() {
  boot ??= loadAndBoot()
  return boot
}
