/*
 * Draws the choice of receipt printer, the address of a network printer, the paper width and a
 * test print. One stored name covers both kinds of printer: an installed one by its own name, a
 * network one by the prefix followed by its address. The kind is worked out from that name on each
 * render, and only the address being typed is local state.
 */
import { useState } from 'react'
import { toEnglishDigits } from '@/core/digits'
import { useWorkspaceStore } from '@/core/workspace/workspace-store'
import { Button } from '@/kit/actions/button'
import { toast } from '@/kit/feedback/toast'
import { ChoiceGroup, ChoiceTile } from '@/kit/forms/choice-group'
import { Input } from '@/kit/forms/input'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { printTestReceipt } from '../../print-receipt'
import { NETWORK_PRINTER_PREFIX, type ReceiptPrinter, receiptPrinterOf } from '../../receipt-printer'
import { PRINTER_COPY as COPY } from './desktop-copy'
import { SettingSelect, WideRow } from './setting-controls'
import type { DesktopGroupProps } from './use-desktop-settings'

/**
 * Shares the select's list with real printer names, so it must not equal one of them. It is never
 * saved: choose turns it into the prefix and an address.
 */
const NETWORK_CHOICE = '__network__'

/** Null for a printer that is installed on the computer, or for none. */
const addressOf = (name: string | null) =>
  name?.startsWith(NETWORK_PRINTER_PREFIX) ? name.slice(NETWORK_PRINTER_PREFIX.length) : null

/**
 * Lets a failure through, so that run can show it and the success toast is reached only after the
 * print call has resolved. The workspace is read at the moment of the click, without a
 * subscription.
 */
async function printTest(printer: ReceiptPrinter) {
  await printTestReceipt(printer, useWorkspaceStore.getState().selectedWorkspace?.name)
  toast.success(COPY.sent)
}

export function PrinterGroup({ settings, save, showUnsaved, attached, busy, run }: DesktopGroupProps) {
  const { name, paperMm } = settings.printer
  // Filled from the stored name only at mount, so later answers from the shell do not overwrite
  // what is being typed. It also outlives a switch to an installed printer, which lets choose save
  // it again on the way back.
  const [address, setAddress] = useState(addressOf(name) ?? '')
  // Compared with null and not tested for truth: the prefix alone gives an empty address, and that
  // must still count as a network printer or the address row would disappear.
  const isNetwork = addressOf(name) !== null
  // Null for the bare prefix as well, which keeps the test button disabled until an address has
  // been given.
  const printer = receiptPrinterOf(settings)
  const installed = attached?.printers.map(({ name }) => ({ value: name, label: <bdi>{name}</bdi> }))

  const saveAddress = () => save({ printer: { name: NETWORK_PRINTER_PREFIX + address } })

  // The network choice without an address is only shown, not sent to the shell. That is enough to
  // bring up the address row, and leaving the field with something typed in it then does the
  // saving.
  function choose(choice: string) {
    if (choice !== NETWORK_CHOICE) save({ printer: { name: choice } })
    else if (address) saveAddress()
    else showUnsaved({ ...settings, printer: { paperMm, name: NETWORK_PRINTER_PREFIX } })
  }

  return (
    <ListGroup size="lg" title={COPY.title} description={COPY.description}>
      <ListRow
        title={COPY.printer}
        help={installed?.length === 0 && !isNetwork && COPY.noPrinters}
        trailing={
          <SettingSelect
            label={COPY.printer}
            placeholder={COPY.choosePrinter}
            className="w-36 md:w-56"
            value={isNetwork ? NETWORK_CHOICE : name}
            options={[...(installed ?? []), { value: NETWORK_CHOICE, label: COPY.network }]}
            onChange={choose}
          />
        }
      />
      {isNetwork && (
        <ListRow
          title={COPY.address}
          help={COPY.addressHelp}
          trailing={
            <Input
              aria-label={COPY.address}
              dir="ltr"
              inputMode="decimal"
              placeholder={COPY.sampleAddress}
              className="w-36 md:w-56"
              value={address}
              onChange={(event) => setAddress(toEnglishDigits(event.target.value).trim())}
              onBlur={() => address && saveAddress()}
            />
          }
        />
      )}
      <WideRow>
        <ChoiceGroup
          layout="grid"
          aria-label={COPY.paper}
          value={String(paperMm)}
          onValueChange={(width) => save({ printer: { paperMm: width === '58' ? 58 : 80 } })}
        >
          <ChoiceTile value="80" label={COPY.widePaper} />
          <ChoiceTile value="58" label={COPY.narrowPaper} />
        </ChoiceGroup>
      </WideRow>
      <ListRow
        title={COPY.test}
        help={COPY.testHelp}
        trailing={
          <Button
            variant="tonal"
            size="sm"
            disabled={!printer}
            busy={busy === 'print'}
            onClick={() => printer && run('print', () => printTest(printer), COPY.failed)}
          >
            {COPY.printTest}
          </Button>
        }
      />
    </ListGroup>
  )
}
