/*
 * Links an account to Bale through an invite that ends after 15 minutes. The signed-in user gets a
 * link; whoever opens it sees a small page in place of the bot, and its form stores the link to
 * the account. The outside routes know no session, so the invite id in the path is all that tells
 * whose account it is.
 */
import type { BaleLink } from '@/features/notifications/notification-preferences-api'
import { ok, type PlainAnswer } from '../platform/answers'
import { type Area, type PublicContext, route } from '../platform/route'
import type { Store } from '../platform/store'
import { baleAccounts, baleInvites } from '../records/notifications'

const INVITE_LIFE_MS = 15 * 60_000
const USERNAME_MAX = 32

const BOT_COPY = {
  title: 'ربات ورلا',
  invite: 'این صفحه در سرور محلی جای پیام‌رسان بله را می‌گیرد. با «شروع» حساب شما وصل می‌شود.',
  username: 'نام کاربری (اختیاری)',
  start: 'شروع',
  linked: 'وصل شدید. این صفحه را ببندید و به ورلا برگردید.',
  expired: 'این پیوند دیگر کار نمی‌کند. در ورلا دوباره «وصل شدن به بله» را بزنید.',
}

/**
 * The form has no action, so it posts to the address of the page itself, which carries the invite.
 */
const START_FORM = `<form method="post">
  <label>${BOT_COPY.username}<input name="username" dir="ltr" maxlength="${USERNAME_MAX}" autocomplete="off"></label>
  <button>${BOT_COPY.start}</button>
</form>`

/** Holds only this file's own texts, so nothing needs escaping. */
function botPage(status: number, message: string, form = ''): PlainAnswer {
  const body = `<!doctype html>
<html lang="fa" dir="rtl">
<meta name="viewport" content="width=device-width, initial-scale=1">
<meta name="color-scheme" content="light dark">
<title>${BOT_COPY.title}</title>
<style>
  main { max-width: 22rem; margin: 15vh auto; padding: 1rem; font: 1rem/1.8 system-ui, sans-serif }
  form, label { display: grid; gap: .5rem }
  input, button { font: inherit; padding: .5rem .75rem }
</style>
<main><h1>${BOT_COPY.title}</h1><p>${message}</p>${form}</main>
</html>`
  return { status, headers: { 'Content-Type': 'text/html; charset=utf-8' }, body }
}

/**
 * Unknown and expired invites both give null, so callers cannot tell them apart. At the very
 * moment of expiresAt the invite is already closed.
 */
function openInvite({ store, now }: PublicContext, id: string) {
  const invite = store.get(baleInvites, id)
  return invite && invite.expiresAt > now ? invite : null
}

/**
 * Removes all invites of the account, not just the one used, so links from earlier presses stop
 * working too.
 */
function closeInvites(store: Store, accountId: string) {
  for (const { id } of store.list(baleInvites, { accountId })) store.remove(baleInvites, id)
}

export const messengerArea: Area = {
  routes: [
    route('POST /messengers/bale/link', { need: 'account' }, ({ store, now, settings, account }) => {
      // Asking again adds an invite and leaves the older ones open until they expire or one of
      // them is used.
      const { id, expiresAt } = store.put(baleInvites, { accountId: account.id, expiresAt: now + INVITE_LIFE_MS })
      return ok({
        url: `${settings.outsideOrigin}/bale/${id}`,
        expiresAt: new Date(expiresAt).toISOString(),
      } satisfies BaleLink)
    }),

    route('DELETE /messengers/bale', { need: 'account' }, ({ store, account }) => {
      // Unlinking an account that has no link is answered with ok as well, so a repeated press
      // does no harm.
      const linked = store.findUnique(baleAccounts, account.id)
      if (linked) store.remove(baleAccounts, linked.id)
      return ok()
    }),
  ],

  outsideRoutes: [
    route('GET /bale/:invite', { need: 'public' }, (context) =>
      openInvite(context, context.params.invite)
        ? botPage(200, BOT_COPY.invite, START_FORM)
        : botPage(410, BOT_COPY.expired),
    ),

    route('POST /bale/:invite', { need: 'public', upload: true }, (context) => {
      const { store, params, bytes } = context
      const accountId = openInvite(context, params.invite)?.accountId
      // Checked again here, because the invite may have expired or been used since the page was
      // opened.
      if (!accountId) return botPage(410, BOT_COPY.expired)
      const typed = new URLSearchParams(new TextDecoder().decode(bytes)).get('username')
      // A missing name and one of blanks alone both end as null. The length is cut here too, since
      // maxlength binds only the browser.
      const username = typed?.trim().slice(0, USERNAME_MAX) || null
      // The old row is spread first, so linking again keeps its id and replaces the username.
      // Without an old row the spread adds nothing and a new one is made.
      store.put(baleAccounts, { ...store.findUnique(baleAccounts, accountId), accountId, username })
      // Comes after the link is stored; from then on the same address answers 410.
      closeInvites(store, accountId)
      return botPage(200, BOT_COPY.linked)
    }),
  ],
}
