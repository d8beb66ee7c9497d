/*
 * Puts together the page for settings that belong to this device alone and picks one of three
 * sections by where the app runs. The native check comes first, and whatever is neither native nor
 * desktop gets the web section. The phone and desktop sections load on demand, while the web
 * section comes with the page.
 */
import { isDesktopApp, isNativeApp } from '@/core/app-info'
import { lazyPart } from '@/core/lazy-part'
import { getSettingsRow } from '@/shell/base/navigation/catalog'
import { PageHeader } from '@/shell/base/page-header'
import { WebSection } from './web-section'

const PAGE_COPY = { description: 'این تنظیم‌ها فقط روی همین دستگاه است.' }

const PhoneSection = lazyPart(async () => (await import('./phone-section')).PhoneSection)
const DesktopSection = lazyPart(async () => (await import('./desktop/desktop-section')).DesktopSection)

function DeviceSection() {
  if (isNativeApp()) return <PhoneSection />
  return isDesktopApp() ? <DesktopSection /> : <WebSection />
}

export function AppSettingsPage() {
  return (
    <div className="flex flex-col gap-6">
      <PageHeader title={getSettingsRow('app').label} description={PAGE_COPY.description} />
      <DeviceSection />
    </div>
  )
}
