export const AUTH_STORAGE_KEY = 'auth-storage'
export const ACCESS_TOKEN_KEY = 'token'
export const REFRESH_TOKEN_KEY = 'refreshToken'
export const WORKSPACE_STORAGE_KEY = 'workspace-storage'
export const SUBSCRIPTION_STORAGE_KEY = 'subscription-storage'
/** Where earlier versions kept the plan. */
export const LEGACY_PLAN_KEY = 'plan-storage'
/** Typed and not sent. Only a chosen sign-out deletes them, also where their store is not loaded. */
export const UNSAVED_NOTES_KEY = 'unsaved-order-notes'

// Kept per browser tab.
export const SPLASH_SHOWN_KEY = 'splash-shown'
export const TAB_WORKSPACE_KEY = 'vorla:workspace'
export const REDIRECT_URL_KEY = 'redirect_url'
/** Messages to the assistant that are typed and not sent. */
export const UNSENT_MESSAGES_KEY = 'vorli:unsent'
/** The idempotency key of the business that is being made. */
export const NEW_BUSINESS_KEY = 'vorla:new-business'
