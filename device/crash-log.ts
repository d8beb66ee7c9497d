import { askPhoneApp, NATIVE_1_0_1 } from './phone-app'

/** What the phone app wrote when it last crashed. Null when it has not, and wherever that cannot be known. */
export const readCrashLog = () => askPhoneApp(NATIVE_1_0_1, async (app) => (await app.getCrashLog()).log)

export async function clearCrashLog(): Promise<void> {
  await askPhoneApp(NATIVE_1_0_1, (app) => app.clearCrashLog())
}
