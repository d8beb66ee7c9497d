import { LockKeyhole } from 'lucide-react'
import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react'
import { logger } from '@/core/logger'
import { useAuthStore } from '@/core/session/auth-store'
import { Button } from '@/kit/actions/button'
import {
  biometricAvailability,
  isBiometricLockOn,
  RELOCK_AFTER_MS,
  setBiometricLock,
  unlockWithBiometric,
} from './biometric-lock'
import { GATE_BODY_CLASSES, GateMark } from './gate-screen'
import { useAppResume } from './plugin-listeners'

const LOCK_COPY = {
  title: 'ورلا قفل است',
  text: 'با اثر انگشت، چهره یا قفل گوشی باز کنید.',
  unlock: 'باز کردن',
  unavailable: 'این گوشی دیگر قفل صفحه ندارد. برای باز کردن ورلا دوباره با کد پیامکی وارد شوید.',
  signInAgain: 'ورود دوباره',
}

const isSignedIn = () => useAuthStore.getState().isAuthenticated

/** A setting that cannot be read may be on. */
const mustLock = async () => (await isBiometricLockOn().catch(() => true)) && isSignedIn()

/** The way out for a phone whose own lock was taken off. What waits to be sent stays for the next sign-in. */
function signInAgain() {
  useAuthStore.getState().logout()
  setBiometricLock(false).catch(logger.error)
}

function LockScreen({ onUnlocked }: { onUnlocked: () => void }) {
  const isAsking = useRef(false)
  const [canUnlock, setCanUnlock] = useState(true)

  async function unlock() {
    if (isAsking.current) return
    isAsking.current = true
    const isConfirmed = await unlockWithBiometric().catch(() => false)
    isAsking.current = false
    if (isConfirmed) onUnlocked()
    else biometricAvailability().then(({ available }) => setCanUnlock(available), logger.error)
  }

  const unlockAtOnce = useEffectEvent(unlock)
  useEffect(() => void unlockAtOnce(), [])

  return (
    <main data-gate className="flex min-h-safe-screen bg-canvas p-6">
      <div className={GATE_BODY_CLASSES}>
        <GateMark icon={LockKeyhole} />
        <h1 className="text-ink text-title-2">{LOCK_COPY.title}</h1>
        <p className="text-body text-ink-2">{canUnlock ? LOCK_COPY.text : LOCK_COPY.unavailable}</p>
        <Button size="lg" className="mt-4 min-w-48" onClick={canUnlock ? unlock : signInAgain}>
          {canUnlock ? LOCK_COPY.unlock : LOCK_COPY.signInAgain}
        </Button>
      </div>
    </main>
  )
}

/** With the lock switched on, the page is not even mounted until the phone has confirmed its owner. */
export function BiometricGate({ children }: { children: ReactNode }) {
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated)
  const [isLocked, setLocked] = useState(isAuthenticated ? undefined : false)

  useEffect(() => {
    if (isAuthenticated) mustLock().then(setLocked)
    else setLocked(false)
  }, [isAuthenticated])

  useAppResume(async (awayMs) => {
    if (awayMs >= RELOCK_AFTER_MS && isSignedIn() && (await mustLock())) setLocked(true)
  })

  if (isLocked === undefined) return <div aria-busy className="min-h-safe-screen bg-canvas" />
  return isLocked ? <LockScreen onUnlocked={() => setLocked(false)} /> : children
}
