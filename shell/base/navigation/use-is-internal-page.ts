import { usePath } from '@/core/router'
import { mainPageHrefs } from './navigation-items'

/** True on every page but the five main ones: there the app header carries the title. */
export function useIsInternalPage(): boolean {
  return !mainPageHrefs.includes(usePath())
}
