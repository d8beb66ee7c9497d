/**
 * Tab titles, kept free of imports; the sign-in page sets one and restores the other.
 */
export const PANEL_TITLE = 'Vorla Kesh - پنل مدیریت کسب و کارهای خدماتی'
export const LOGIN_TITLE = 'ورود - Vorla Kesh | Vorla Kesh'
