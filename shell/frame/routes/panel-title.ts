export const PANEL_TITLE = 'Vorla Kesh - پنل مدیریت کسب و کارهای خدماتی'
