/*
 * Checks which placeholder a path gets from the built-in chips, and which chips are left for a
 * given access.
 */
import { expect, test } from 'vitest'
import { vorliPageContext } from './page-chips'

test.each([
  ['/settings/booking-rules/waitlist/', 'از فهرست انتظار بپرسید…'],
  ['/settings/booking-rules/notice', 'از قوانین نوبت‌دهی بپرسید…'],
  ['/settings/unlisted', 'از این بخش بپرسید…'],
  ['/calendars', 'از راهنما بپرسید…'],
])('%s takes the chips of its nearest route', (path, placeholder) =>
  expect(vorliPageContext(path).placeholder).toBe(placeholder),
)

// The last column lists the chips' actions in order. A refused change lets a further question in
// where there is one, so `draft send send` becomes `send send send`; under customer credits just
// `send send` is left.
test.each([
  ['/settings/automations', {}, 'send send send'],
  ['/settings/automations', { canManage: true }, 'draft send send'],
  [
    '/settings/automations',
    { canManage: true, enabledAutomationKeys: ['appointment_reminder_night'] },
    'send send send',
  ],
  ['/settings/customer-credits', { canManage: true }, 'send send'],
  ['/settings/customer-credits', { canManageCredit: true }, 'draft send send'],
])('on %s a change is offered only to who may make it and needs it: %o', (path, access, actions) =>
  expect(vorliPageContext(path, access).chips.map(({ action }) => action)).toEqual(actions.split(' ')),
)
