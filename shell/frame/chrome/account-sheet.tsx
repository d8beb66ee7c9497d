/*
 * Shows the signed-in account with the theme choice, links to two settings pages and the way to
 * sign out. Signing out runs in steps: work that would be lost is asked about first, then the
 * sheet closes, and `logout` is handed to the leave guards, which can hold it while a page has
 * unsaved input. `question` and `isAsking` together drive the confirmation, and both the direct
 * and the confirmed way end in `signOut`.
 */
import { LogOut, Monitor, Moon, Pencil, Smartphone, Sun } from 'lucide-react'
import { useState } from 'react'
import { toPersianDigits } from '@/core/digits'
import { usePath } from '@/core/router'
import { type Account, accountName } from '@/core/session/account'
import { useAuth } from '@/core/session/use-auth'
import { questionBeforeSignOut, type SignOutQuestion } from '@/device/unsent-work'
import { Button } from '@/kit/actions/button'
import { cn } from '@/kit/foundation/cn'
import { useTheme } from '@/kit/foundation/theme-provider'
import { type AppItem, AppItemGroup } from '@/kit/lists/app-item-group'
import { ListGroup } from '@/kit/lists/list-group'
import { ConfirmSheet } from '@/kit/overlays/confirm-sheet'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogDescription,
  ResponsiveDialogFooter,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import { requestLeave } from '@/shell/base/leave-guards'
import { getSettingsRow } from '@/shell/base/navigation/catalog'
import type { OverlayProps } from '@/shell/base/use-overlay-on-demand'
import { ACCOUNT_COPY } from './chrome-copy'

const THEME_OPTIONS = [
  { value: 'light', label: 'روشن', icon: Sun },
  { value: 'dark', label: 'تیره', icon: Moon },
  { value: 'system', label: 'خودکار', icon: Monitor },
] as const

/**
 * Label and address come from the settings catalog, so these rows follow any change made there.
 */
const sessions = getSettingsRow('sessions')
const profile = getSettingsRow('profile')

const ACCOUNT_ROWS: AppItem[] = [
  { id: 'sessions', title: sessions.label, icon: Smartphone, href: sessions.href },
  { id: 'profile-edit', title: profile.label, icon: Pencil, href: profile.href },
]

function ThemeButtons() {
  const { theme, setTheme, mounted } = useTheme()
  return (
    <fieldset className="min-w-0">
      <legend className="mb-2 font-semibold text-caption text-ink-2">{ACCOUNT_COPY.theme}</legend>
      <div className="grid grid-cols-3 gap-2 large-text:grid-cols-1">
        {THEME_OPTIONS.map(({ value, label, icon: Icon }) => {
          // No button is marked as chosen until the theme provider reports `mounted`; until then
          // all three look alike and `aria-pressed` is false.
          const chosen = mounted && theme === value
          return (
            <Button
              key={value}
              type="button"
              variant={chosen ? 'default' : 'outline'}
              aria-pressed={chosen}
              className={cn('px-2', !chosen && 'text-ink-2')}
              onClick={() => setTheme(value)}
            >
              <Icon />
              {label}
            </Button>
          )
        })}
      </div>
    </fieldset>
  )
}

export function AccountSheet({ account, open, onOpenChange }: OverlayProps & { account: Account }) {
  const { logout } = useAuth()
  const path = usePath()
  // Kept apart from `isAsking`, so that the confirmation keeps its words while it closes:
  // cancelling sets only `isAsking` to false, and the question stays until the next check replaces
  // it.
  const [question, setQuestion] = useState<SignOutQuestion | null>(null)
  const [isAsking, setAsking] = useState(false)
  const [isCounting, setCounting] = useState(false)
  const close = () => onOpenChange(false)
  // A move to another path closes the sheet; the row of the page under it makes no such move.
  const rows = ACCOUNT_ROWS.map((row) => (row.href === path ? { ...row, onNavigate: close } : row))

  // Also runs when nothing was asked, where `setAsking(false)` changes nothing. Both overlays are
  // told to close before the leave is requested, as a page with unsaved input may answer with a
  // sheet of its own. `logout` goes in as a callback and must not be called here directly, or that
  // input would be dropped unasked.
  function signOut() {
    setAsking(false)
    close()
    requestLeave(() => logout('chosen'))
  }

  async function askOrSignOut() {
    // The check is asynchronous, so the button is busy until its answer is there.
    setCounting(true)
    const asked = await questionBeforeSignOut()
    setCounting(false)
    // Set on every try, also to null, so a question from an earlier try cannot linger. With a
    // question, the confirmation opens and its `onConfirm` leads to `signOut`; with none, signing
    // out goes on at once.
    setQuestion(asked)
    if (asked) setAsking(true)
    else signOut()
  }

  return (
    <ResponsiveDialog open={open} onOpenChange={onOpenChange}>
      <ResponsiveDialogContent className="md:max-w-md">
        <ResponsiveDialogHeader>
          <ResponsiveDialogTitle>{accountName(account) || toPersianDigits(account.phone)}</ResponsiveDialogTitle>
          <ResponsiveDialogDescription className="sr-only">{ACCOUNT_COPY.description}</ResponsiveDialogDescription>
        </ResponsiveDialogHeader>
        <div className="flex flex-col gap-5">
          <ThemeButtons />
          <ListGroup>
            <AppItemGroup items={rows} />
          </ListGroup>
        </div>
        <ResponsiveDialogFooter>
          <Button type="button" variant="destructive" className="w-full" busy={isCounting} onClick={askOrSignOut}>
            <LogOut className="rtl:rotate-180" />
            {ACCOUNT_COPY.signOut}
          </Button>
        </ResponsiveDialogFooter>
        {question && (
          <ConfirmSheet destructive open={isAsking} onOpenChange={setAsking} onConfirm={signOut} {...question} />
        )}
      </ResponsiveDialogContent>
    </ResponsiveDialog>
  )
}
