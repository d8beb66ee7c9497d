/*
 * Draws the settings index by sorting the catalog's rows into the catalog's groups. Two things are
 * not fixed by the catalog: the plan shown as the value of the subscription row, and a row that
 * offers the app for installation. Hooks work out both at the top of the page, and `itemsOf` then
 * puts them in place for each group. Taps are tracked under the row's key.
 */
import { Download } from 'lucide-react'
import { isDesktopApp, isNativeApp } from '@/core/app-info'
import { SITE_ORIGIN } from '@/core/build-flags'
import { trackToolsEvent } from '@/core/telemetry/session-recording'
import { openExternal } from '@/device/open-external'
import { usePwaInstall } from '@/device/use-pwa-install'
import { useSubscriptionStore } from '@/features/billing/subscription-store'
import { useSubscription } from '@/features/billing/use-subscription'
import { type AppItem, AppItemGroup } from '@/kit/lists/app-item-group'
import { ListGroup } from '@/kit/lists/list-group'
import {
  getSettingsRow,
  SETTINGS_GROUPS,
  SETTINGS_INDEX,
  SETTINGS_ROWS,
  type SettingsGroup,
} from '@/shell/base/navigation/catalog'
import { PageHeader } from '@/shell/base/page-header'
import { SETTINGS_INDEX_COPY as COPY } from './hub-copy'

const trackRow = (key: string) => trackToolsEvent('settings_row', key)

/** Nothing until the subscription has been read once: "free" would be a guess. */
function usePlanLabel() {
  const { subscription, hasActiveSubscription, isHydrated } = useSubscription()
  const wasRefreshed = useSubscriptionStore((state) => state.lastUpdated !== null)
  // Both are needed: the stored state must have been restored, and a refresh must have been
  // recorded at least once. Undefined leaves the row without a value.
  if (!isHydrated || !wasRefreshed) return undefined
  // An active subscription without a display name shows no value; it does not fall back to "free".
  return hasActiveSubscription ? subscription?.planDisplayName?.trim() : COPY.freePlan
}

/**
 * The first match wins, so the order matters. A browser inside another app can also name Android
 * in its user agent, and is ruled out before the systems are looked at. A system with no branch,
 * such as desktop Linux, gets no row.
 */
function useInstallRow(): AppItem | null {
  const { isInstalled, device } = usePwaInstall()
  const row: AppItem = { id: 'install_app', title: COPY.installApp, icon: Download, section: 'team', showChevron: true }
  // The fragment picks the part of the public app page: `#android` for phones, `#desktop` for both
  // desktop systems.
  const download = (value: string, fragment: string): AppItem => ({
    ...row,
    value,
    onClick() {
      trackRow('install_app')
      openExternal(`${SITE_ORIGIN}/app${fragment}`)
    },
  })

  if (device.inApp) return null
  if (device.ios) {
    const href = getSettingsRow('app').href
    // iOS gets a link to the panel's own app page instead of a download, and is the one branch
    // that drops the row once the app is installed.
    return isInstalled ? null : { ...row, value: COPY.iphone, href, onNavigate: () => trackRow('install_app') }
  }
  if (device.android) return download(COPY.android, '#android')
  if (device.desktop === 'windows') return download(COPY.windows, '#desktop')
  return device.desktop === 'macos' ? download(COPY.mac, '#desktop') : null
}

export function SettingsIndexPage() {
  const planLabel = usePlanLabel()
  const installRow = useInstallRow()
  // Means the panel's own native or desktop shell, unlike `device.inApp` in the install hook,
  // which is a separate flag.
  const inApp = isNativeApp() || isDesktopApp()

  function itemsOf(group: SettingsGroup['key']): AppItem[] {
    // Rows marked for the app are left out in a browser.
    const items = SETTINGS_ROWS.filter((row) => row.group === group && (row.only !== 'app' || inApp)).map(
      ({ key, label, icon, section, href }) => ({
        id: key,
        title: label,
        icon,
        section,
        href,
        value: key === 'subscription' ? planLabel : undefined,
        onNavigate: () => trackRow(key),
      }),
    )
    // The install row goes last in the notifications group, and is not offered to someone already
    // inside the app.
    return group === 'notifications' && installRow && !inApp ? [...items, installRow] : items
  }

  return (
    <div className="flex flex-col gap-6">
      <PageHeader title={SETTINGS_INDEX.label} />
      {SETTINGS_GROUPS.map(({ key, label }) => (
        <ListGroup key={key} title={label} size="lg">
          <AppItemGroup items={itemsOf(key)} rowSize="icon" />
        </ListGroup>
      ))}
    </div>
  )
}
