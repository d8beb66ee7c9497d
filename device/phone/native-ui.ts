import { SystemBarStyle, SystemBars } from '../native-plugins'

/** Marks the document as the phone app's and keeps the system bars in the panel's theme. Returns its clean-up. */
export function initNativeUi(): () => void {
  const root = document.documentElement
  let wasDark: boolean | undefined

  function followTheme() {
    const isDark = root.classList.contains('dark')
    if (isDark === wasDark) return
    wasDark = isDark
    SystemBars.setStyle({ style: isDark ? SystemBarStyle.Dark : SystemBarStyle.Light }).catch(() => {})
  }

  root.classList.add('native-app')
  followTheme()
  const observer = new MutationObserver(followTheme)
  observer.observe(root, { attributeFilter: ['class'] })
  return () => observer.disconnect()
}
