/**
 * Names the window event on which `InstallGuideDialog` opens the guide.
 */
export const INSTALL_GUIDE_EVENT = 'vorla:install-guide'
