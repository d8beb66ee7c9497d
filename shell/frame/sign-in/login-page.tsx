import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { tabStore } from '@/core/local-store'
import { useRouter } from '@/core/router'
import { isAboutRecord } from '@/core/router/route-context'
import { currentAccessToken, readStoredSession } from '@/core/session/auth-store'
import { clearAllCaches } from '@/core/session/cache-manager'
import { useAuth } from '@/core/session/use-auth'
import { track } from '@/core/telemetry/tracker'
import { useWorkspaceStore, workspaceOfTab } from '@/core/workspace/workspace-store'
import { WaitingScreen } from '@/kit/feedback/waiting-screen'
import { clearRedirectUrl, getRedirectUrl, saveRedirectUrl } from '../guard/redirect-url'
import { LOGIN_TITLE, PANEL_TITLE } from '../routes/panel-title'
import { PhoneStep } from './phone-step'
import { type SentCode, sentCodeOf } from './sent-code'
import { SIGN_IN_COPY } from './sign-in-copy'
import { SignInFrame } from './sign-in-frame'
import type { Welcome } from './welcome-step'

type LaterSteps = typeof import('./later-steps')

type Step =
  | { name: 'phone' }
  | { name: 'otp'; later: LaterSteps; sent: SentCode }
  | { name: 'profile'; later: LaterSteps; welcome: Welcome }

const TYPED_PHONE_KEY = 'vorla:sign-in-phone'

const loadLaterSteps = () => import('./later-steps').catch(() => null)
const destination = () => getRedirectUrl() ?? '/home'

function clearPreviousSignIn() {
  const returnAddress = getRedirectUrl()
  useWorkspaceStore.getState().clearWorkspaces()
  // This tab is signed out, so a stored token is that of another tab, which emptied storage would sign out.
  if (!currentAccessToken()) clearAllCaches()
  if (returnAddress) saveRedirectUrl(returnAddress)
}

function describeDocument() {
  const meta = document.querySelector<HTMLMetaElement>('meta[name=description]')
  const panelDescription = meta?.content ?? ''
  document.title = LOGIN_TITLE
  meta?.setAttribute('content', SIGN_IN_COPY.description)
  return () => {
    document.title = PANEL_TITLE
    meta?.setAttribute('content', panelDescription)
  }
}

/** Signs in, or up, by mobile number and one-time code. */
export function LoginPage() {
  const router = useRouter()
  const { isAuthenticated, isLoading, sendOtp } = useAuth()
  const [step, setStep] = useState<Step>({ name: 'phone' })
  const [phone, setPhone] = useState(() => tabStore.get(TYPED_PHONE_KEY) ?? '')
  // Stays set after a success: the store says "signed in and idle" before it is known whether the welcome step follows.
  const [verifying, setVerifying] = useState(false)
  const [askedIn] = useState(workspaceOfTab)
  const hasCleared = useRef(false)
  const hasLeft = useRef(false)
  const cameSignedIn = isAuthenticated && !verifying

  function leave() {
    if (hasLeft.current) return
    hasLeft.current = true
    const address = destination()
    clearRedirectUrl()
    // Whoever signs in next may work in another business, which has no such record.
    const isElsewhere = askedIn !== null && askedIn !== workspaceOfTab()
    router.replace(isElsewhere && isAboutRecord(address) ? '/home' : address)
  }

  useEffect(describeDocument, [])

  // Another tab has signed in, and a fresh document goes on as the same person. Whoever is typing may be somebody else.
  const follow = useEffectEvent(() => {
    if (step.name === 'phone' && !phone && !isLoading && readStoredSession().accountId) window.location.reload()
  })
  useEffect(() => {
    const onStorage = () => follow()
    window.addEventListener('storage', onStorage)
    return () => window.removeEventListener('storage', onStorage)
  }, [])

  useEffect(() => {
    if (isLoading) return
    if (cameSignedIn) leave()
    if (!isAuthenticated && !hasCleared.current) {
      hasCleared.current = true
      clearPreviousSignIn()
    }
  })

  useEffect(() => {
    if (verifying) router.prefetch(destination())
  }, [verifying, router])

  function changePhone(typed: string) {
    setPhone(typed)
    loadLaterSteps()
  }

  async function sendCode() {
    const [sent, later] = await Promise.all([sendOtp(phone).then(sentCodeOf), loadLaterSteps()])
    track('otp_requested', { reused: sent.reused })
    if (later) return setStep({ name: 'otp', later, sent })
    // A browser never fetches a failed module again. The server has just answered, so a fresh document will get it.
    tabStore.set(TYPED_PHONE_KEY, phone)
    window.location.reload()
  }

  if (cameSignedIn) return <WaitingScreen reason="redirecting" />

  return (
    <SignInFrame welcoming={step.name === 'profile'}>
      {step.name === 'phone' && <PhoneStep phone={phone} onPhoneChange={changePhone} onSend={sendCode} />}
      {step.name === 'otp' && (
        <step.later.CodeStep
          phone={phone}
          firstSent={step.sent}
          verifying={verifying}
          onVerifyingChange={setVerifying}
          onChangeNumber={() => setStep({ name: 'phone' })}
          onSignedIn={(welcome) => (welcome ? setStep({ name: 'profile', later: step.later, welcome }) : leave())}
        />
      )}
      {step.name === 'profile' && <step.later.WelcomeStep {...step.welcome} onDone={leave} />}
    </SignInFrame>
  )
}
