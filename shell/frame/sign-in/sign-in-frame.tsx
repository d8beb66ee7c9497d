import type { ReactNode } from 'react'
import { SupportChatButton } from '@/features/support/support-chat-button'
import { Logo } from '@/kit/brand/logo'
import { AppointmentBookArt } from './appointment-book-art'

/** The brand above a step and the way to support below it. The welcome step brings a mark of its own. */
export function SignInFrame({ welcoming, children }: { welcoming: boolean; children: ReactNode }) {
  return (
    <div className="relative isolate grid min-h-safe-screen lg:grid-cols-2">
      <div aria-hidden className="absolute inset-0 -z-1 overflow-hidden *:absolute *:rounded-full lg:hidden">
        <div className="-end-28 -top-32 size-64 border-[2.75rem] border-identity-soft/55" />
        <div className="-start-32 -bottom-28 size-56 border-[2.5rem] border-identity-soft/35" />
      </div>
      {/* Hung from the top, so that the logo and the field stay in place when a step or an error changes the height. */}
      <main className="mx-auto flex w-full max-w-108 flex-col gap-6 px-6 pt-[max(1.5rem,50dvh-20.5rem)] pb-4">
        {!welcoming && <Logo type="full" className="h-38.5 w-full shrink-0" />}
        {children}
        {!welcoming && <SupportChatButton className="mt-auto h-11 w-full text-ink-2" />}
      </main>
      <AppointmentBookArt />
    </div>
  )
}
