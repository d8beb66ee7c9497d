export const PAGE_GAP = '…'

/** The first and the last page, and the current one between its neighbours. */
export function pageWindow(current: number, pages: number): (number | typeof PAGE_GAP)[] {
  return Array.from({ length: pages }, (_, index) => index + 1).flatMap<number | typeof PAGE_GAP>((page) => {
    const distance = Math.abs(page - current)
    if (page === 1 || page === pages || distance <= 1) return page
    return distance === 2 ? PAGE_GAP : []
  })
}
