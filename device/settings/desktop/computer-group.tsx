/*
 * Draws the rows for starting with the computer, the sound for new bookings, and the version with
 * its update check. The sound is one of the shell's settings and goes through save, while
 * autostart is read and written apart from them. The check goes through run, which marks the
 * button busy and turns a failure into a toast.
 */
import { toPersianDigits } from '@/core/digits'
import { Button } from '@/kit/actions/button'
import { toast } from '@/kit/feedback/toast'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { SwitchRow } from '@/kit/lists/switch-row'
import { desktopInvoke } from '../../desktop-bridge'
import { COMPUTER_COPY as COPY } from './desktop-copy'
import type { DesktopGroupProps } from './use-desktop-settings'

/**
 * Both steps share one run, so a failure of the check and a failure of the install end in the same
 * text. The install is asked for only when the check reports a version as available.
 */
async function installNewVersion() {
  const { available, version } = await desktopInvoke('check_update')
  if (!available) return toast.success(COPY.upToDate)
  toast(COPY.installing(version))
  await desktopInvoke('install_update')
}

/**
 * While autostart is still undefined its switch is disabled, and the comparison with true gives it
 * a plain false to show.
 */
export function ComputerGroup({ settings, save, autostart, setAutostart, versionName, busy, run }: DesktopGroupProps) {
  return (
    <ListGroup size="lg" title={COPY.title} description={COPY.description}>
      <SwitchRow
        title={COPY.autostart}
        help={autostart ? COPY.autostartOn : COPY.autostartOff}
        checked={autostart === true}
        disabled={autostart === undefined}
        onCheckedChange={setAutostart}
      />
      <SwitchRow
        title={COPY.sound}
        help={settings.sound ? COPY.soundOn : COPY.soundOff}
        checked={settings.sound}
        onCheckedChange={(sound) => save({ sound })}
      />
      <ListRow
        title={COPY.version}
        description={versionName && <bdi dir="ltr">{toPersianDigits(versionName)}</bdi>}
        help={COPY.versionHelp}
        trailing={
          <Button
            variant="tonal"
            size="sm"
            busy={busy === 'update'}
            onClick={() => run('update', installNewVersion, COPY.checkFailed)}
          >
            {COPY.check}
          </Button>
        }
      />
    </ListGroup>
  )
}
