import { LockKeyhole } from 'lucide-react'
import { type ReactNode, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'
import { createPortal } from 'react-dom'
import { logger } from '@/core/logger'
import { useAuthStore } from '@/core/session/auth-store'
import { hasUnsavedInput } from '@/core/unsaved-input'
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
    <main data-gate="lock" className="flex min-h-safe-screen bg-canvas p-6">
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

/**
 * Lies over a page that stays mounted. Only the browser's own modal dialog is out of reach of an open sheet, which makes
 * everything around it inert, and needs no history entry, whose step back would cancel a reload.
 */
function LockCover({ children }: { children: ReactNode }) {
  const cover = useRef<HTMLDialogElement>(null)
  useLayoutEffect(() => {
    const dialog = cover.current
    dialog?.showModal()
    return () => dialog?.close()
  }, [])
  return createPortal(
    // The sheet marks the element around the dialog, never the dialog itself.
    <div>
      <dialog
        ref={cover}
        aria-label={LOCK_COPY.title}
        className="m-0 size-full max-h-none max-w-none bg-canvas"
        onCancel={(event) => event.preventDefault()}
      >
        {children}
      </dialog>
    </div>,
    document.body,
  )
}

/** With the lock switched on, the page is not even mounted until the phone has confirmed its owner. */
export function BiometricGate({ children }: { children: ReactNode }) {
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated)
  const [lock, setLock] = useState<'open' | 'closed' | 'over the page' | undefined>(
    isAuthenticated ? undefined : 'open',
  )
  const open = () => setLock('open')

  useEffect(() => {
    if (isAuthenticated) mustLock().then((isLocked) => setLock(isLocked ? 'closed' : 'open'))
    else setLock('open')
  }, [isAuthenticated])

  useAppResume(async (awayMs) => {
    if (lock !== 'open' || awayMs < RELOCK_AFTER_MS || !isSignedIn() || !(await mustLock())) return
    // A phone call in the middle of a booking is no reason to type it again.
    setLock(hasUnsavedInput() ? 'over the page' : 'closed')
  })

  if (lock === undefined) return <div aria-busy className="min-h-safe-screen bg-canvas" />
  if (lock === 'closed') return <LockScreen onUnlocked={open} />
  return (
    <>
      {children}
      {lock === 'over the page' && (
        <LockCover>
          <LockScreen onUnlocked={open} />
        </LockCover>
      )}
    </>
  )
}
