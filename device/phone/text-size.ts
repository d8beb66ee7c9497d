import type { TextSize } from '../native-plugins'
import { askPhoneApp, NATIVE_1_0_1 } from '../phone-app'

/** Null in an app that is too old to have a text size of its own. */
export const getTextSize = () => askPhoneApp(NATIVE_1_0_1, async (app) => (await app.getTextZoom()).choice)

/** The size now in force; null when it could not be set. */
export const setTextSize = (choice: TextSize) =>
  askPhoneApp(NATIVE_1_0_1, async (app) => (await app.setTextZoom({ choice })).choice)
