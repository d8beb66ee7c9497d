/*
 * Builds the complete page of a pretend bank for one gateway session. The session's status decides
 * both the sentence shown and the buttons offered. The form has no action of its own: the pressed
 * button names the address, which carries the session's id and the choice.
 */
import { formatToman } from '@/kit/format/numbers'
import type { Stored } from '../platform/store'
import type { GatewaySession } from '../records/gateway-sessions'
import { escapeMarkup } from './markup'

/**
 * The keys of `verdicts` are the statuses other than "open"; a further status would need its own
 * sentence here.
 */
const GATEWAY_COPY = {
  title: 'درگاه پرداخت آزمایشی',
  notice: 'در این صفحه پولی جابه‌جا نمی‌شود. نتیجهٔ پرداخت را خودتان انتخاب کنید.',
  payee: 'پذیرنده',
  description: 'بابت',
  amount: 'مبلغ',
  pay: 'پرداخت',
  refuse: 'انصراف از پرداخت',
  leave: 'بازگشت پیش از پاسخ بانک',
  back: 'بازگشت به پذیرنده',
  verdicts: { paid: 'این پرداخت انجام شده است.', refused: 'این پرداخت انجام نشد.' },
}

/**
 * The styles lean on order: the first button is the green one and the last row, the amount, is set
 * larger. The font family Gateway is declared in gatewayPage, where the panel's origin is known.
 */
const STYLE = `
  :root { color-scheme: light dark; font: 16px/1.8 Gateway, Tahoma, sans-serif }
  * { box-sizing: border-box; margin: 0 }
  body { display: grid; place-items: center; min-height: 100dvh; padding: 16px;
    background: light-dark(#eef2f7, #0f1623); color: light-dark(#111827, #f3f4f6) }
  main { width: min(100%, 420px); overflow: hidden; border-radius: 20px; background: light-dark(#fff, #1b2434);
    box-shadow: 0 12px 40px #0002 }
  h1 { padding: 20px 24px; background: #1d4e89; color: #fff; font-size: 18px }
  dl, form, p { margin: 20px 24px }
  dl div { display: flex; justify-content: space-between; align-items: baseline; gap: 16px; padding-block: 10px;
    border-bottom: 1px dashed light-dark(#d1d5db, #3b475c) }
  dt, p { color: light-dark(#4b5563, #b6bfce) }
  dd { font-weight: 600; overflow-wrap: anywhere }
  dl div:last-child dd { font-size: 22px; font-weight: 800 }
  p { font-size: 14px }
  form { display: grid; gap: 10px }
  button { min-height: 48px; border: 0; border-radius: 12px; background: light-dark(#eef2f7, #2a3548); color: inherit;
    font: inherit; font-weight: 600; cursor: pointer }
  button:first-child { background: #15803d; color: #fff }`

/** The bank's side of an online payment. It borrows the panel's font from `panelOrigin`. */
export function gatewayPage(session: Stored<GatewaySession>, panelOrigin: string) {
  const { id, status, payee, description, amount } = session
  // Values come from the session and are escaped; labels come from GATEWAY_COPY and go in as they
  // are.
  const row = (label: string, value: string) => `<div><dt>${label}</dt><dd>${escapeMarkup(value)}</dd></div>`
  const button = (choice: string, label: string) => `<button formaction="/gateway/${id}/${choice}">${label}</button>`
  // An open session offers paying, refusing and leaving without an answer. A settled one has only
  // the way back, which posts the same "open" choice as leaving does.
  const buttons =
    status === 'open'
      ? [button('paid', GATEWAY_COPY.pay), button('refused', GATEWAY_COPY.refuse), button('open', GATEWAY_COPY.leave)]
      : [button('open', GATEWAY_COPY.back)]

  // The empty `data:` icon keeps the browser from asking this server for a favicon.
  return `<!doctype html>
<html lang="fa" dir="rtl">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<link rel="icon" href="data:,">
<title>${GATEWAY_COPY.title}</title>
<style>
  @font-face { font-family: Gateway; font-weight: 100 900; font-display: swap; src: url(${panelOrigin}/fonts/vazirmatn-rd.woff2) }
  ${STYLE}
</style>
<main>
  <h1>${GATEWAY_COPY.title}</h1>
  <dl>
    ${row(GATEWAY_COPY.payee, payee)}
    ${row(GATEWAY_COPY.description, description)}
    ${row(GATEWAY_COPY.amount, formatToman(amount))}
  </dl>
  <p>${status === 'open' ? GATEWAY_COPY.notice : GATEWAY_COPY.verdicts[status]}</p>
  <form method="post">${buttons.join('')}</form>
</main>
</html>`
}
