/*
 * Shows the screen settings of the phone: a row that opens a widget chooser, and a text size
 * select. The group holds the dialog's open state; choosing a tile closes the dialog and passes
 * the tile's kind to pinWidget. The text size row works on its own: it reads through usePhoneValue
 * and writes back through setTextSize.
 */
import { useState } from 'react'
import { ChoiceGroup, ChoiceTile } from '@/kit/forms/choice-group'
import { Select, SelectContent, SelectItem, SelectTrigger, SelectValue } from '@/kit/forms/select'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import type { TextSize, WidgetKind } from '../native-plugins'
import { getTextSize, setTextSize } from '../phone/text-size'
import { pinWidget } from '../phone/widgets'
import { PHONE_COPY, TEXT_SIZE_LABELS, WIDGET_LABELS } from './phone-copy'
import { usePhoneValue } from './use-phone-value'

function WidgetDialog({ open, onOpenChange }: { open: boolean; onOpenChange: (open: boolean) => void }) {
  function pin(kind: WidgetKind) {
    onOpenChange(false)
    // The dialog is closed by now and nothing waits for the pin, so a failure is dropped here and
    // does not become an unhandled rejection.
    pinWidget(kind).catch(() => {})
  }

  // The keys of WIDGET_LABELS become the tile values that reach pin, so each key has to be a
  // WidgetKind.
  return (
    <ResponsiveDialog open={open} onOpenChange={onOpenChange}>
      <ResponsiveDialogContent>
        <ResponsiveDialogHeader>
          <ResponsiveDialogTitle>{PHONE_COPY.widget}</ResponsiveDialogTitle>
        </ResponsiveDialogHeader>
        <ChoiceGroup layout="grid" aria-label={PHONE_COPY.widget} onValueChange={pin}>
          {Object.entries(WIDGET_LABELS).map(([kind, label]) => (
            <ChoiceTile key={kind} value={kind} label={label} className="gap-0 pe-2" />
          ))}
        </ChoiceGroup>
      </ResponsiveDialogContent>
    </ResponsiveDialog>
  )
}

function TextSizeRow() {
  const [size, setSize] = usePhoneValue(getTextSize)
  // The row is left out until the size is read, and also when it cannot be read.
  if (!size) return null
  // The select shows what the phone answers. A null or undefined answer keeps the size of this
  // render.
  const choose = async (choice: TextSize) => setSize((await setTextSize(choice)) ?? size)

  return (
    <ListRow
      title={PHONE_COPY.textSize}
      help={size === 'system' ? PHONE_COPY.systemTextSizeHelp : PHONE_COPY.textSizeHelp}
      trailing={
        <Select value={size} onValueChange={choose}>
          <SelectTrigger size="sm" aria-label={PHONE_COPY.textSize} className="w-32">
            <SelectValue />
          </SelectTrigger>
          <SelectContent>
            {Object.entries(TEXT_SIZE_LABELS).map(([value, label]) => (
              <SelectItem key={value} value={value}>
                {label}
              </SelectItem>
            ))}
          </SelectContent>
        </Select>
      }
    />
  )
}

export function PhoneScreenGroup() {
  const [isWidgetOpen, setWidgetOpen] = useState(false)
  return (
    <>
      <ListGroup size="lg" title={PHONE_COPY.screen}>
        <ListRow chevron title={PHONE_COPY.widget} help={PHONE_COPY.widgetHelp} onClick={() => setWidgetOpen(true)} />
        <TextSizeRow />
      </ListGroup>
      <WidgetDialog open={isWidgetOpen} onOpenChange={setWidgetOpen} />
    </>
  )
}
