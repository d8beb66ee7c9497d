import { askPhoneApp, NATIVE_1_0_1 } from './phone-app'

/** Null where the panel cannot reach the phone's contacts at all. */
export const contactsPermission = () =>
  askPhoneApp(NATIVE_1_0_1, async (app) => (await app.contactsPermission()).permission)

/** Shows the system's dialog. */
export const requestContactsPermission = () =>
  askPhoneApp(NATIVE_1_0_1, async (app) => (await app.requestContactsPermission()).permission)

/** The whole address book as one vCard text, after asking for the permission where it is missing. */
export async function readPhoneContacts(): Promise<string | null> {
  const permission = await contactsPermission()
  if (!permission) return null
  if (permission !== 'granted' && (await requestContactsPermission()) !== 'granted') return null
  return askPhoneApp(NATIVE_1_0_1, async (app) => (await app.readContacts()).vcard)
}

/** One contact from the system's picker, as vCard text. */
export const pickPhoneContact = () => askPhoneApp(NATIVE_1_0_1, async (app) => (await app.pickContact()).vcard)

/** The app's page in the phone's settings, where a refused permission can be given after all. */
export async function openContactsPermissionSettings(): Promise<void> {
  await askPhoneApp(NATIVE_1_0_1, (app) => app.openSettings({ target: 'app' }))
}
