/*
 * Default-exports the second display page, taken from the device code.
 */
import { SecondDisplayPage } from '@/device/display/second-display-page'

export default SecondDisplayPage
