/*
 * A test bench for the back action, where F2 stands in for the phone's back button. The address
 * decides what is shown: without the form parameter a link to the form, with it a page holding an
 * editable name, a guarded sheet and a pile of layers. Unsaved text registers through
 * useUnsavedLeave, whose ask function is the shared way out for the buttons and the sheet's own
 * closing.
 */
import { type ReactNode, useEffect, useState } from 'react'
import { Link, useQuery, useRouter } from '@/core/router'
import { Button } from '@/kit/actions/button'
import { Input } from '@/kit/forms/input'
import { ConfirmSheet } from '@/kit/overlays/confirm-sheet'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogHeader,
  ResponsiveDialogStep,
  ResponsiveDialogTitle,
  ResponsiveNestedDialog,
} from '@/kit/overlays/responsive-dialog'
import { handleBackButton } from '@/shell/base/back-button'
import { requestLeave } from '@/shell/base/leave-guards'
import { useUnsavedLeave } from '@/shell/base/use-unsaved-leave'
import { Sample } from '../sample'

/**
 * Already contains a query, so further parameters are appended with "&".
 */
const LIST = '/gallery/?section=back-action'

function GuardedSheet() {
  const [open, setOpen] = useState(false)
  const [text, setText] = useState('')
  // Closing the sheet leaves its text in state, so without the check on open a closed sheet would
  // still count as unsaved.
  const dirty = open && text !== ''
  const leave = useUnsavedLeave(dirty, () => setOpen(false))
  // Clearing the text on opening gives each visit a clean start, whichever way the sheet was
  // closed.
  const show = () => {
    setText('')
    setOpen(true)
  }
  return (
    <>
      <Button variant="outline" onClick={show}>
        یادداشت رزرو
      </Button>
      <ResponsiveDialog open={open} onOpenChange={() => leave.ask()} dismissible={!dirty}>
        <ResponsiveDialogContent>
          <ResponsiveDialogHeader onClose={leave.ask}>
            <ResponsiveDialogTitle>یادداشت رزرو</ResponsiveDialogTitle>
          </ResponsiveDialogHeader>
          <Input aria-label="متن یادداشت" value={text} onChange={(event) => setText(event.target.value)} />
        </ResponsiveDialogContent>
      </ResponsiveDialog>
      {leave.sheet}
    </>
  )
}

interface Layer {
  /**
   * Starts at 1, because 0 stands for the page as a parent.
   */
  id: number
  kind: 'sheet' | 'nested' | 'step' | 'busy'
  /** 0 for the page. */
  parent: number
  /**
   * A closed layer stays in the list and stays rendered; just this flag changes.
   */
  open: boolean
}

/** Any number of sheets, nested sheets and steps on top of each other. */
function Pile() {
  const [layers, setLayers] = useState<Layer[]>([])
  const open = layers.filter((layer) => layer.open)
  // Length plus one is a unique id only as long as layers are never removed from the list.
  const add = (kind: Layer['kind'], parent: number) =>
    setLayers([...layers, { id: layers.length + 1, kind, parent, open: true }])
  // Takes several ids because each call builds on the layers of the current render: two separate
  // calls in one handler would lose the first change.
  const close = (...ids: (number | undefined)[]) =>
    setLayers(layers.map((layer) => (ids.includes(layer.id) ? { ...layer, open: false } : layer)))

  // The page offers a separate sheet and nothing else; the other actions need a layer to act on.
  const controls = (id: number) => (
    <div data-layer={id} className="flex flex-wrap gap-2">
      {Object.entries({
        'برگهٔ جدا': () => add('sheet', 0),
        ...(id > 0 && {
          'برگهٔ درونی': () => add('nested', id),
          قدم: () => add('step', id),
          'کار در جریان': () => add('busy', id),
          'بستن این': () => close(id),
          'بستن همه': () => close(...open.map((layer) => layer.id)),
        }),
      }).map(([label, onClick]) => (
        <Button key={label} variant="outline" onClick={onClick}>
          {label}
        </Button>
      ))}
    </div>
  )

  // Calls itself through childrenOf, so a layer's children are rendered inside its content and the
  // React tree mirrors the stack.
  const draw = ({ id, kind, open }: Layer) => {
    const title = `لایهٔ ${id}`
    const dismiss = () => close(id)
    const content = [<div key="controls">{controls(id)}</div>, ...childrenOf(id)]
    // Pending is fixed, which keeps this layer in the middle of its work for as long as it is
    // open.
    if (kind === 'busy') {
      return (
        <ConfirmSheet
          key={id}
          open={open}
          pending
          title={title}
          confirmLabel="ثبت"
          onConfirm={dismiss}
          onOpenChange={dismiss}
        >
          {content}
        </ConfirmSheet>
      )
    }
    if (kind === 'step') {
      return (
        <ResponsiveDialogStep key={id} open={open} onBack={dismiss} title={title}>
          {content}
        </ResponsiveDialogStep>
      )
    }
    const Root = kind === 'nested' ? ResponsiveNestedDialog : ResponsiveDialog
    return (
      <Root key={id} open={open} onOpenChange={dismiss}>
        <ResponsiveDialogContent>
          <ResponsiveDialogHeader>
            <ResponsiveDialogTitle>{title}</ResponsiveDialogTitle>
          </ResponsiveDialogHeader>
          {content}
        </ResponsiveDialogContent>
      </Root>
    )
  }
  // A separate sheet has parent 0 even when opened from layer 2, so it is drawn beside that layer.
  // A nested sheet or step opened there gets parent 2 and is drawn within it.
  const childrenOf = (id: number): ReactNode[] => layers.filter(({ parent }) => parent === id).map(draw)

  // Exposes the number of layers marked open to the DOM. Closing a parent does not change its
  // children's flags, so they still count.
  return (
    <div data-open-layers={open.length}>
      {controls(0)}
      {childrenOf(0)}
    </div>
  )
}

function FormPage() {
  const router = useRouter()
  const [name, setName] = useState('')
  // Emptying the field makes the form unchanged again. The target address lacks the form
  // parameter, so leaving shows the opening link.
  const leave = useUnsavedLeave(name !== '', () => router.push(`${LIST}&cancelled`))
  // Two ways out: the first button passes router.back to requestLeave and knows nothing of this
  // form, the second asks the form's own guard.
  return (
    <>
      <Sample title="صفحهٔ ویرایش">
        <Input
          aria-label="نام خدمت"
          placeholder="نام خدمت"
          value={name}
          onChange={(event) => setName(event.target.value)}
        />
        <Button variant="outline" onClick={() => requestLeave(router.back)}>
          صفحهٔ قبل
        </Button>
        <Button variant="neutral" onClick={() => leave.ask()}>
          رها کردن
        </Button>
        {leave.sheet}
      </Sample>
      <Sample title="برگه‌ها">
        <GuardedSheet />
        <Pile />
      </Sample>
    </>
  )
}

export default function BackAction() {
  useEffect(() => {
    const press = (event: KeyboardEvent) => event.key === 'F2' && handleBackButton(true)
    // The capture phase lets this run before handlers deeper in the page, such as those of an open
    // sheet, can stop the key.
    window.addEventListener('keydown', press, true)
    // The capture flag must match the one used when adding, or the listener would stay.
    return () => window.removeEventListener('keydown', press, true)
  }, [])

  return (
    <>
      <p className="text-ink-2">کلید F2 به جای دکمهٔ برگشتِ گوشی است.</p>
      {useQuery().has('form') ? (
        <FormPage />
      ) : (
        <Button asChild className="self-start">
          <Link href={`${LIST}&form`}>خدمت جدید</Link>
        </Button>
      )}
    </>
  )
}
