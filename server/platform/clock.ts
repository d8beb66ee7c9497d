export const SECOND = 1000
export const MINUTE = 60 * SECOND
export const HOUR = 60 * MINUTE
export const DAY = 24 * HOUR

export type Moment = Date | string | number

/** The server's only source of time. It keeps running from wherever it is set. */
export class Clock {
  #offset = 0

  now() {
    return Date.now() + this.#offset
  }

  /** Without a moment the clock returns to real time. A text is an ISO instant. */
  set(moment?: Moment) {
    const offset = moment === undefined ? 0 : new Date(moment).getTime() - Date.now()
    if (Number.isNaN(offset)) throw new Error(`"${moment}" is not a moment`)
    this.#offset = offset
  }
}
