/*
 * Introduces credit rules with three sample rows and three benefits, and leaves the button to the
 * caller, which knows whether the user may add a rule.
 */
import { Cake, Coins, MessageSquare, Repeat, Ticket, ToggleRight } from 'lucide-react'
import type { ReactNode } from 'react'
import { FeatureIntro } from '@/kit/setup/feature-intro'
import { AutomationRows } from '../manage/automation-rows'
import { CREDIT_INTRO_COPY as COPY } from './credit-rules-copy'

/**
 * Fixed examples, not read from the workspace. They have no `href` or `onClick`, and one is off to
 * show both states.
 */
const SAMPLES = [
  { id: 'cashback', icon: Coins, ...COPY.cashback, isEnabled: true },
  { id: 'stamp-card', icon: Ticket, ...COPY.stampCard, isEnabled: true },
  { id: 'birthday', icon: Cake, ...COPY.birthday, isEnabled: false },
]

export function CreditIntro({ action }: { action: ReactNode }) {
  return (
    <FeatureIntro
      specimen={<AutomationRows section="customers" rows={SAMPLES} />}
      title={COPY.title}
      benefits={[
        { icon: <Repeat />, text: COPY.returns },
        { icon: <MessageSquare />, text: COPY.tells },
        { icon: <ToggleRight />, text: COPY.switches },
      ]}
      action={action}
    />
  )
}
