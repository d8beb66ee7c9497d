import './theme-fonts.css'

/** For the root of whatever draws a look. A font's file is fetched only once a text is set in it. */
export const themeFontVariables = 'page-font-iran-yekan-x page-font-dibaj page-font-gofteh page-font-emkan'
