/*
 * Tables of sessions and the Persian texts they must give, for the device's name and for its last
 * use.
 */
import { expect, test } from 'vitest'
import { sessionDeviceLabel, sessionLastUse } from './session-labels'

// The browser agents name other browsers or systems too, so these rows also guard the order of the
// rules.
test.each([
  [{ aud: 'kesh-android-client' }, 'اپ اندروید'],
  [{ aud: 'other', device: { model: 'A52' } }, 'اپ اندروید · A52'],
  [{ userAgent: '(Windows NT 10.0) Chrome/130 Safari/537.36 Edg/130' }, 'ادج · ویندوز'],
  [{ userAgent: '(Linux; Android 14) SamsungBrowser/26 Chrome/122 Safari/537.36' }, 'سامسونگ اینترنت · اندروید'],
  [{ userAgent: '(iPhone; CPU iPhone OS 17 like Mac OS X) CriOS/130 Safari/604.1' }, 'کروم · آیفون'],
  [{ userAgent: '(Macintosh) Version/17 Safari/605' }, 'سافاری · مک'],
  [{}, 'مرورگر'],
])('%j is called %s', (session, label) => expect(sessionDeviceLabel(session)).toBe(label))

// Times are shown at +03:30: 06:30Z reads ۱۰:۰۰, and 21:00Z passes midnight to ۰۰:۳۰ of the next
// day.
test.each([
  [{ isCurrent: true, issuedAt: '2026-11-01T06:30:00Z' }, 'الان'],
  [{ issuedAt: '2026-11-01T06:30:00Z' }, '۱۴۰۵/۰۸/۱۰ - ۱۰:۰۰'],
  [{ issuedAt: '2026-11-01T06:30:00Z', device: { lastSeenAt: '2026-11-08T21:00:00Z' } }, '۱۴۰۵/۰۸/۱۸ - ۰۰:۳۰'],
  [{ issuedAt: 'yesterday' }, 'نامشخص'],
  [{}, 'نامشخص'],
])('%j was last used %s', (session, text) => expect(sessionLastUse(session)).toBe(text))
