/*
 * Connects the welcome form to the account: it sends the names to the server, reloads the profile,
 * records the event and then calls `onDone`. A failure on the way becomes the form's error and
 * leaves the step open for another try. Skipping calls `onDone` directly, with nothing saved.
 */
import { useState } from 'react'
import { getErrorMessage } from '@/core/errors/error-message'
import { authApi } from '@/core/session/auth-api'
import { useAuth } from '@/core/session/use-auth'
import { track } from '@/core/telemetry/tracker'
import { trackOnboardingEvent } from '@/features/support/onboarding-hint'
import { SIGN_IN_COPY } from './sign-in-copy'
import { type Names, WelcomeNameStep } from './welcome-name-step'

export interface Welcome {
  initialFirstName: string
  initialLastName: string
  canSkip: boolean
}

/** Saves the names that the welcome form collects. */
export function WelcomeStep({ onDone, ...welcome }: Welcome & { onDone: () => void }) {
  const { account, refreshProfile } = useAuth()
  const [error, setError] = useState('')

  async function save(names: Names) {
    setError('')
    try {
      // The server replaces all three fields, so the email goes along or it would be erased.
      await authApi.updateProfile({ ...names, email: account?.email?.trim() || null })
      // Awaited before `onDone`, so a failed refresh also keeps the step open, although the names
      // have been sent by then.
      await refreshProfile()
      trackOnboardingEvent('profile_named')
      track('welcome_name_saved', { lastName: names.lastName !== '' })
      onDone()
    } catch (failure) {
      setError(getErrorMessage(failure, SIGN_IN_COPY.saveFailed))
    }
  }

  return <WelcomeNameStep {...welcome} error={error} onSubmit={save} onSkip={onDone} />
}
