/*
 * Greets a person who has just signed in and asks for a first and last name. A timed phase shows
 * the logo, then the greeting, then the form, each staying on screen as the next arrives. The form
 * keeps the typed names and the marks for empty fields itself, and passes trimmed names to
 * `onSubmit`. Saving and its failure belong to the parent, which returns the failure as `error`.
 */
import { CircleAlert } from 'lucide-react'
import { type SubmitEvent, useEffect, useId, useState } from 'react'
import { ONBOARDING_COPY } from '@/features/onboarding/onboarding-copy'
import { Button } from '@/kit/actions/button'
import { Logo } from '@/kit/brand/logo'
import { Alert, AlertDescription } from '@/kit/feedback/alert'
import { Input } from '@/kit/forms/input'
import { LabelledField } from '@/kit/forms/labelled-field'
import { useMediaQuery } from '@/kit/foundation/breakpoints'
import { SIGN_IN_COPY } from './sign-in-copy'
import { SubmitButton } from './step-parts'

export interface Names {
  firstName: string
  lastName: string
}

interface WelcomeNameStepProps {
  initialFirstName?: string
  initialLastName?: string
  canSkip: boolean
  error: string
  onSubmit: (names: Names) => Promise<void>
  onSkip: () => void
}

/**
 * Both delays count from mounting, so the form follows the greeting by 700 ms.
 */
const GREETING_AFTER_MS = 550
const FORM_AFTER_MS = 1250
const WORD_GAP_MS = 70
const NAME_MAX = 50
/**
 * The `backwards` fill holds an element at the first frame during its delay; without it a delayed
 * word would be visible first and then start its fade.
 */
const FADE_IN = 'motion-safe:animate-[fade-in_300ms_var(--ease-standard)_backwards]'

/**
 * The order here is the order on screen, and `submit` relies on it to find the first empty field.
 * `name` doubles as the autofill token.
 */
const NAME_FIELDS = [
  { key: 'firstName', name: 'given-name', missingText: ONBOARDING_COPY.welcomeMissingFirstName },
  { key: 'lastName', name: 'family-name', missingText: ONBOARDING_COPY.welcomeMissingLastName },
] as const

function useWelcomePhase(reducedMotion: boolean) {
  const [phase, setPhase] = useState<'logo' | 'greeting' | 'form'>('logo')
  useEffect(() => {
    // The greeting timer only advances from the logo, so it cannot take a form that is already
    // shown back to the greeting.
    const timers = [
      setTimeout(() => setPhase((shown) => (shown === 'logo' ? 'greeting' : shown)), GREETING_AFTER_MS),
      setTimeout(() => setPhase('form'), FORM_AFTER_MS),
    ]
    return () => timers.forEach(clearTimeout)
  }, [])
  // With reduced motion the form is there from the first render; the timers still run, but their
  // phase is ignored.
  return reducedMotion ? 'form' : phase
}

function Greeting() {
  // The label gives screen readers the title as one sentence, since the animated words are hidden
  // from them. Each word starts 70 ms after the one before: the third waits 140 ms.
  return (
    <div className="flex flex-col gap-1 text-center">
      <h1 aria-label={ONBOARDING_COPY.welcomeTitle} className="text-title-1">
        {ONBOARDING_COPY.welcomeTitle.split(' ').map((word, index) => (
          <span key={word} aria-hidden className={FADE_IN} style={{ animationDelay: `${index * WORD_GAP_MS}ms` }}>
            {`${word} `}
          </span>
        ))}
      </h1>
      <p className={`${FADE_IN} text-body-sm text-ink-2`} style={{ animationDelay: '350ms' }}>
        {ONBOARDING_COPY.welcomeHint}
      </p>
    </div>
  )
}

export function WelcomeNameStep({
  initialFirstName = '',
  initialLastName = '',
  canSkip,
  error,
  onSubmit,
  onSkip,
}: WelcomeNameStepProps) {
  const reducedMotion = useMediaQuery('(prefers-reduced-motion: reduce)')
  const phase = useWelcomePhase(reducedMotion)
  const [names, setNames] = useState<Names>({ firstName: initialFirstName, lastName: initialLastName })
  // The fields found empty at the last submit. Editing a field clears its mark at once, and only
  // the next submit judges it again.
  const [missing, setMissing] = useState<(keyof Names)[]>([])
  const [saving, setSaving] = useState(false)
  const id = useId()

  function change(key: keyof Names, text: string) {
    setNames({ ...names, [key]: text })
    setMissing(missing.filter((other) => other !== key))
  }

  async function submit(event: SubmitEvent) {
    event.preventDefault()
    const trimmed = { firstName: names.firstName.trim(), lastName: names.lastName.trim() }
    // Spaces alone count as empty: a first name of two spaces trims to nothing and gives
    // `['firstName']`.
    const empty = NAME_FIELDS.map(({ key }) => key).filter((key) => !trimmed[key])
    setMissing(empty)
    if (empty.length > 0) {
      // The id is built the same way as for the fields below. Focusing without scrolling leaves
      // the movement to `scrollIntoView`, which centres the field and respects reduced motion.
      const field = document.getElementById(id + empty[0])
      field?.focus({ preventScroll: true })
      field?.scrollIntoView({ block: 'center', behavior: reducedMotion ? 'instant' : 'smooth' })
      return
    }
    setSaving(true)
    // The fields and the skip button are disabled while the promise is pending, and come back
    // whether it resolves or rejects.
    await onSubmit(trimmed).finally(() => setSaving(false))
  }

  return (
    <div className="flex flex-col gap-8 pt-10">
      <Logo type="logomark" className={`${FADE_IN} mx-auto size-20`} />
      {phase !== 'logo' && <Greeting />}
      {phase === 'form' && (
        <form noValidate onSubmit={submit} className={`${FADE_IN} flex flex-col gap-5`}>
          {error && (
            <Alert variant="destructive">
              <CircleAlert aria-hidden />
              <AlertDescription>{error}</AlertDescription>
            </Alert>
          )}
          {NAME_FIELDS.map(({ key, name, missingText }) => (
            <LabelledField
              key={key}
              id={id + key}
              label={SIGN_IN_COPY[key]}
              error={missing.includes(key) && missingText}
            >
              {(link) => (
                <Input
                  {...link}
                  name={name}
                  autoComplete={name}
                  autoFocus={key === 'firstName'}
                  dir={names[key] ? 'auto' : undefined}
                  maxLength={NAME_MAX}
                  value={names[key]}
                  onChange={(event) => change(key, event.target.value)}
                  disabled={saving}
                />
              )}
            </LabelledField>
          ))}
          <div className="flex flex-col gap-2 pt-1">
            <SubmitButton busy={saving}>{ONBOARDING_COPY.welcomeSubmit}</SubmitButton>
            {canSkip && (
              <Button type="button" variant="text" disabled={saving} onClick={onSkip}>
                {ONBOARDING_COPY.welcomeSkip}
              </Button>
            )}
          </div>
        </form>
      )}
    </div>
  )
}
