// What one request or reply may carry. The local server refuses by the same figures.

/** Counted after trimming. */
export const SUPPORT_BODY_MIN = 3
export const SUPPORT_BODY_MAX = 4000
export const SUPPORT_MAX_IMAGES = 3
/** Three images of this size still fit into one message once they are data URLs. */
export const SUPPORT_IMAGE_TARGET_BYTES = 430_000
export const SUPPORT_ROUTE_MAX = 200
export const SUPPORT_USER_AGENT_MAX = 300
export const SUPPORT_APP_LOG_MAX = 4000
export const ERROR_EVENT_ID = /^[A-Za-z0-9-]{1,64}$/

const IMAGES_MAX_LENGTH = 1_800_000

export const supportImagesFit = (dataUrls: string[]) =>
  dataUrls.reduce((sum, { length }) => sum + length, 0) <= IMAGES_MAX_LENGTH
