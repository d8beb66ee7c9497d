/*
 * Draws the choice of monitor for the second display, whether it opens with the app, and the
 * buttons that open and close it. Both choices go through save, and opening uses the stored
 * monitor, so a new choice counts only once the shell has answered. Opening goes through run for
 * its busy mark and failure text.
 */
import { Button } from '@/kit/actions/button'
import { toast } from '@/kit/feedback/toast'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { SwitchRow } from '@/kit/lists/switch-row'
import { desktopInvoke } from '../../desktop-bridge'
import { SECOND_DISPLAY_COPY as COPY } from './desktop-copy'
import { SettingSelect } from './setting-controls'
import type { DesktopGroupProps } from './use-desktop-settings'

/**
 * Stands in the select for a stored null, which means that no monitor has been picked. The change
 * handler turns it back into null, so this text never reaches the settings.
 */
const AUTOMATIC = '__automatic__'

/**
 * Does not go through run, so it shows no busy mark and has to catch its own failure.
 */
const closeDisplay = () => desktopInvoke('close_display').catch(() => toast.error(COPY.closeFailed))

export function SecondDisplayGroup({ settings, save, attached, busy, run }: DesktopGroupProps) {
  const { monitor, openOnStart } = settings.display
  // Undefined until the shell has looked. Until then the select offers only the automatic choice,
  // and the hint about a single monitor stays away.
  const monitors = attached?.monitors.map((each) => ({ value: each.id, label: COPY.monitorName(each) }))
  const openDisplay = () => desktopInvoke('open_display', { monitor: monitor || null })

  return (
    <ListGroup size="lg" title={COPY.title} description={COPY.description}>
      <ListRow
        title={COPY.monitor}
        help={monitors && monitors.length < 2 && COPY.oneMonitor}
        trailing={
          <SettingSelect
            label={COPY.monitorLabel}
            className="w-36 md:w-72"
            value={monitor ?? AUTOMATIC}
            options={[{ value: AUTOMATIC, label: COPY.automatic }, ...(monitors ?? [])]}
            onChange={(choice) => save({ display: { monitor: choice === AUTOMATIC ? null : choice } })}
          />
        }
      />
      <SwitchRow
        title={COPY.openOnStart}
        help={openOnStart ? COPY.openOnStartOn : COPY.openOnStartOff}
        checked={openOnStart}
        onCheckedChange={(openOnStart) => save({ display: { openOnStart } })}
      />
      <ListRow
        title={COPY.title}
        trailing={
          <span className="flex flex-wrap justify-end gap-2">
            <Button
              variant="tonal"
              size="sm"
              busy={busy === 'display'}
              onClick={() => run('display', openDisplay, COPY.openFailed)}
            >
              {COPY.open}
            </Button>
            <Button variant="outline" size="sm" onClick={closeDisplay}>
              {COPY.close}
            </Button>
          </span>
        }
      />
    </ListGroup>
  )
}
