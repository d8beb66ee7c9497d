/*
 * Shows the device settings for the panel in a browser: whether it is installed on the home
 * screen, a link to the notification settings, and the other apps. The state, the kind of device
 * and the install action come from usePwaInstall. The app rows are built from APPS and open in a
 * new tab, while the iPhone row is only an instruction.
 */
import { ExternalLink } from 'lucide-react'
import { SITE_ORIGIN } from '@/core/build-flags'
import { Link } from '@/core/router'
import { Button } from '@/kit/actions/button'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { Badge } from '@/kit/marks/badge'
import { usePwaInstall } from '../use-pwa-install'

const WEB_COPY = {
  iphone: 'آیفون',
  computer: 'این کامپیوتر',
  browser: 'این مرورگر',
  homeScreen: 'ورلا روی صفحهٔ اصلی',
  installedHelp: 'ورلا مثل یک اپ از صفحهٔ اصلی باز می‌شود.',
  iosInstallHelp: 'با «افزودن به صفحهٔ اصلی» در سافاری، ورلا مثل اپ باز می‌شود و اعلان می‌گیرد.',
  installHelp: 'ورلا جدا از مرورگر و با یک لمس باز می‌شود.',
  installed: 'نصب شده',
  install: 'نصب',
  notifications: 'اعلان‌های این دستگاه',
  notificationsHelp: 'در «اعلان‌های ورلا» روشن کنید.',
  apps: 'اپ‌های ورلا',
  iphoneHelp: 'از سافاری، ورلا را به صفحهٔ اصلی اضافه کنید.',
}

/**
 * The fragment is both the React key and the end of the address, so '#android' leads to
 * SITE_ORIGIN followed by '/app#android'. It must stay unique and match a place on that page.
 */
const APPS = [
  { fragment: '#android', title: 'اندروید', help: 'ویجت، قفل با اثر انگشت و کار بدون اینترنت.' },
  { fragment: '#desktop', title: 'ویندوز و مک', help: 'برای کامپیوتر پذیرش: صدای نوبت، تماس‌گیرنده و چاپ رسید.' },
]

export function WebSection() {
  const { isInstalled, device, promptInstall } = usePwaInstall()
  // iOS is tested first and wins if both flags are set. A device with neither flag is called just
  // a browser.
  const deviceName = device.ios ? WEB_COPY.iphone : device.desktop ? WEB_COPY.computer : WEB_COPY.browser
  const installHelp = device.ios ? WEB_COPY.iosInstallHelp : WEB_COPY.installHelp

  // The installed state swaps the install button for a badge, so promptInstall cannot be called
  // from here once isInstalled is true.
  return (
    <>
      <ListGroup size="lg" title={deviceName}>
        <ListRow
          title={WEB_COPY.homeScreen}
          help={isInstalled ? WEB_COPY.installedHelp : installHelp}
          trailing={
            isInstalled ? (
              <Badge variant="success">{WEB_COPY.installed}</Badge>
            ) : (
              <Button variant="tonal" size="sm" onClick={promptInstall}>
                {WEB_COPY.install}
              </Button>
            )
          }
        />
        <ListRow asChild title={WEB_COPY.notifications} help={WEB_COPY.notificationsHelp}>
          <Link href="/settings/notifications" />
        </ListRow>
      </ListGroup>

      <ListGroup size="lg" title={WEB_COPY.apps}>
        {APPS.map(({ fragment, ...texts }) => (
          <ListRow
            key={fragment}
            asChild
            {...texts}
            chevron={false}
            trailing={<ExternalLink aria-hidden className="size-4 text-ink-3 rtl:-scale-x-100" />}
          >
            <Link href={`${SITE_ORIGIN}/app${fragment}`} target="_blank" rel="noopener noreferrer" />
          </ListRow>
        ))}
        <ListRow title={WEB_COPY.iphone} help={WEB_COPY.iphoneHelp} />
      </ListGroup>
    </>
  )
}
