/*
 * Calls readTodayAhead as the module loads, before the home page renders.
 */
import { readTodayAhead } from '@/features/home/today/use-home-today'

export { HomePage as default } from '@/features/home/screen/home-page'

readTodayAhead()
