/*
 * Offers a newer app as a row that is one button. A tap runs start, which holds the busy state and
 * turns a failure into a toast, and start calls startUpdate, which takes the way that fits the
 * kind of update. The device modules are imported on the tap, not with the page.
 */
import { Download } from 'lucide-react'
import { useState } from 'react'
import { loadAppInfo } from '@/core/app-info'
import { toPersianDigits } from '@/core/digits'
import { showErrorToast } from '@/core/toast'
import { Spinner } from '@/kit/feedback/spinner'
import { ListRow } from '@/kit/lists/list-row'
import { IconCircle } from '@/kit/marks/icon-circle'
import { loadToast } from '../load-toast'
import { trackHomeEvent } from '../track-home-event'
import type { AppUpdate } from './use-app-update'

const UPDATE_COPY = {
  title: 'ورلا را به‌روز کنید',
  // The ready texts begin with a space because they are joined straight onto this one. A null
  // version gives wording without a number.
  version: (version: string | null) => (version ? `نسخهٔ ${toPersianDigits(version)}` : 'نسخهٔ تازه'),
  ready: {
    desktop: ' آماده است. ورلا بسته و دوباره باز می‌شود.',
    bazaar: ' در کافه‌بازار آماده است.',
    myket: ' در مایکت آماده است.',
    direct: ' آماده است. از سایت ورلا نصبش کنید.',
  },
  installing: 'نسخهٔ تازه در حال نصب است',
  failed: 'به‌روزرسانی شروع نشد. اینترنت را بررسی کنید و دوباره امتحان کنید.',
}

async function startUpdate(update: AppUpdate) {
  if (update.kind === 'desktop') {
    const [{ desktopInvoke }, toast] = await Promise.all([import('@/device/desktop-bridge'), loadToast()])
    // Shown before the install is asked for, because the app then closes and opens again.
    toast(UPDATE_COPY.installing)
    return desktopInvoke('install_update')
  }
  const { openUpdateTarget, resolveUpdateTarget } = await import('@/device/update-policy')
  const info = await loadAppInfo()
  if (info) await openUpdateTarget(resolveUpdateTarget(info, update.check))
}

export function AppUpdateRow({ update }: { update: AppUpdate }) {
  const [isBusy, setBusy] = useState(false)
  // A desktop update has no source, so its kind serves as the key; a phone update is worded by its
  // source.
  const ready = UPDATE_COPY.ready[update.kind === 'desktop' ? 'desktop' : update.source]

  async function start() {
    // The button is not disabled while busy, so this is what keeps a second tap from starting a
    // second update.
    if (isBusy) return
    trackHomeEvent('native_update')
    setBusy(true)
    // The failure is caught here, so the line below still runs and the row can be tapped again.
    await startUpdate(update).catch(() => showErrorToast(UPDATE_COPY.failed))
    setBusy(false)
  }

  return (
    <ListRow
      asChild
      size="avatar"
      dividerInset="avatar"
      leading={
        <IconCircle>
          <Download />
        </IconCircle>
      }
      title={UPDATE_COPY.title}
      description={UPDATE_COPY.version(update.version) + ready}
      chevron={!isBusy}
      trailing={isBusy && <Spinner size="sm" />}
    >
      <button type="button" aria-busy={isBusy} onClick={start} />
    </ListRow>
  )
}
