/*
 * Draws the settings for showing who is calling: where the number comes from, what that source
 * needs, and a trial call. The stored source decides which rows exist, so picking another tile
 * changes them only after save has brought back the new settings. Controls send a patch with just
 * their own field of callerId and keep no copy of it. The one local state is whether the guide is
 * open.
 */
import { ChevronDown } from 'lucide-react'
import { useId, useState } from 'react'
import { toPersianDigits } from '@/core/digits'
import { Button } from '@/kit/actions/button'
import { toast } from '@/kit/feedback/toast'
import { ChoiceGroup, ChoiceTile } from '@/kit/forms/choice-group'
import { cn } from '@/kit/foundation/cn'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { SwitchRow } from '@/kit/lists/switch-row'
import { desktopInvoke } from '../../desktop-bridge'
import { CALLER_SOURCE_LABELS, CALLER_ID_COPY as COPY } from './desktop-copy'
import { SettingSelect, WideRow } from './setting-controls'
import type { DesktopGroupProps } from './use-desktop-settings'

const BAUD_RATES = [1200, 2400, 9600, 19200, 115200]
const TEST_NUMBER = '09120000000'

/**
 * Goes to the shell directly and not through run, so the button shows no busy state and the
 * failure has to be caught here. The row that calls it is drawn for every source, 'off' included.
 */
const ringForTest = () =>
  desktopInvoke('callerid_test', { number: TEST_NUMBER }).catch(() => toast.error(COPY.testFailed))

/**
 * The select works with strings, so a rate goes in as '9600' and is turned back into the number
 * 9600 before it is saved.
 */
function SerialRows({ settings: { callerId }, save, attached, searchAgain }: DesktopGroupProps) {
  // Undefined until the shell has looked, so the help about finding no device waits for a list
  // that is really empty. A listing that failed also arrives as an empty list.
  const ports = attached?.serialPorts
  return (
    <>
      <ListRow
        title={COPY.port}
        help={ports?.length === 0 ? COPY.noPorts : COPY.portHelp}
        trailing={
          <span className="flex flex-wrap items-center justify-end gap-2">
            <SettingSelect
              label={COPY.port}
              placeholder={COPY.choosePort}
              className="w-40"
              value={callerId.serialPort}
              options={(ports ?? []).map(({ name, label }) => ({ value: name, label: <bdi dir="ltr">{label}</bdi> }))}
              onChange={(serialPort) => save({ callerId: { serialPort } })}
            />
            <Button variant="tonal" size="sm" onClick={searchAgain}>
              {COPY.searchAgain}
            </Button>
          </span>
        }
      />
      <ListRow
        title={COPY.speed}
        help={COPY.speedHelp}
        trailing={
          <SettingSelect
            label={COPY.speed}
            className="w-32"
            value={String(callerId.baudRate)}
            options={BAUD_RATES.map((rate) => ({ value: String(rate), label: toPersianDigits(rate) }))}
            onChange={(rate) => save({ callerId: { baudRate: Number(rate) } })}
          />
        }
      />
    </>
  )
}

/**
 * A click on the address selects all of it, ready to copy. It may break at any character on a
 * narrow screen, and dir keeps it running left to right among right-to-left text.
 */
function AddressToCopy({ intro, address }: { intro: string; address: string }) {
  return (
    <div className="flex flex-col gap-1.5">
      <p className="text-body-sm text-ink-2">{intro}</p>
      <code dir="ltr" className="wrap-anywhere select-all rounded-lg bg-sunken px-3 py-2 font-mono text-body-sm">
        {address}
      </code>
    </div>
  )
}

/**
 * The panel is not in the page while closed, so aria-controls is given only when there is an
 * element with that id. Choosing another source unmounts the guide, and it starts closed the next
 * time.
 */
function PhoneSystemGuide({ httpPort }: { httpPort: number }) {
  const [isOpen, setOpen] = useState(false)
  const panelId = useId()
  return (
    <>
      <ListRow
        asChild
        chevron={false}
        title={COPY.guide}
        help={COPY.guideHelp}
        trailing={<ChevronDown aria-hidden className={cn('size-4 transition-transform', isOpen && 'rotate-180')} />}
      >
        <button
          type="button"
          aria-expanded={isOpen}
          aria-controls={isOpen ? panelId : undefined}
          onClick={() => setOpen(!isOpen)}
        />
      </ListRow>
      {isOpen && (
        <WideRow>
          <div id={panelId} className="flex flex-col gap-3">
            <AddressToCopy intro={COPY.addressIntro} address={COPY.address(httpPort)} />
            <AddressToCopy intro={COPY.linkIntro} address={COPY.link} />
          </div>
        </WideRow>
      )}
    </>
  )
}

export function CallerIdGroup(props: DesktopGroupProps) {
  const { settings, save } = props
  // The callbacks below reuse the names source and bringToFront for their own parameters. Inside
  // them the name means the new choice, outside it means what is stored.
  const { source, httpPort, bringToFront } = settings.callerId
  return (
    <ListGroup size="lg" title={COPY.title} description={COPY.description}>
      <WideRow>
        <ChoiceGroup aria-label={COPY.source} value={source} onValueChange={(source) => save({ callerId: { source } })}>
          {Object.entries(CALLER_SOURCE_LABELS).map(([value, texts]) => (
            <ChoiceTile key={value} value={value} {...texts} />
          ))}
        </ChoiceGroup>
      </WideRow>
      {source === 'serial' && <SerialRows {...props} />}
      {source === 'http' && <PhoneSystemGuide httpPort={httpPort} />}
      {source !== 'off' && (
        <SwitchRow
          title={COPY.bringToFront}
          help={bringToFront ? COPY.bringToFrontOn : COPY.bringToFrontOff}
          checked={bringToFront}
          onCheckedChange={(bringToFront) => save({ callerId: { bringToFront } })}
        />
      )}
      <ListRow
        title={COPY.test}
        help={COPY.testHelp}
        trailing={
          <Button variant="tonal" size="sm" onClick={ringForTest}>
            {COPY.showCard}
          </Button>
        }
      />
    </ListGroup>
  )
}
