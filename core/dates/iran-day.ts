/** Iran's clocks have not been changed since the autumn of 2022. */
export const IRAN_STANDARD_TIME = 3.5 * 3_600_000

/** Grows by one at each midnight: for whoever only has to notice that, without the calendar's code. */
export const iranDayCount = () => Math.floor((Date.now() + IRAN_STANDARD_TIME) / 86_400_000)
