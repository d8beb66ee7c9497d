/*
 * Shows the feature's introduction: two sample automation rows, three benefits, and whatever
 * action the caller passes in. The copy supplies the wording, so only icons and switch states are
 * set here.
 */
import { Calendar, Heart, MessageSquare, ToggleRight, Wallet } from 'lucide-react'
import type { ReactNode } from 'react'
import { FeatureIntro } from '@/kit/setup/feature-intro'
import { AutomationRows } from '../manage/automation-rows'
import { MESSAGES_INTRO_COPY as COPY } from './messages-copy'

/**
 * One sample is on and one is off, so the specimen shows both states of a row.
 */
const SAMPLES = [
  { id: 'reminder', icon: Calendar, ...COPY.reminder, isEnabled: true },
  { id: 'invitation', icon: Heart, ...COPY.invitation, isEnabled: false },
]

export function MessagesIntro({ action }: { action: ReactNode }) {
  return (
    <FeatureIntro
      specimen={<AutomationRows section="page" rows={SAMPLES} />}
      title={COPY.title}
      benefits={[
        { icon: <MessageSquare />, text: COPY.sends },
        { icon: <Wallet />, text: COPY.costs },
        { icon: <ToggleRight />, text: COPY.switches },
      ]}
      action={action}
    />
  )
}
