/*
 * Demonstrates the overlays and toasts of the kit, along with a searchable command list. Four
 * overlays share one `shown` value in the main component: a button or menu item writes a name into
 * it, and the overlay with that name opens. The rules dialog, window, drawers, side panels,
 * popover and dropdown get no `open` prop and work through their own triggers. The appointment
 * sheet adds a second level of state for the layers inside it. Nothing is saved anywhere; actions
 * end in a state change or a toast.
 */
import { CalendarIcon, PencilIcon, PlusIcon, Trash2Icon, UserIcon } from 'lucide-react'
import { useState } from 'react'
import { Button } from '@/kit/actions/button'
import { TOUCH_TOAST_ACTION_STYLE, toast } from '@/kit/feedback/toast'
import { Field, FieldGroup, FieldLabel } from '@/kit/forms/field'
import { Input } from '@/kit/forms/input'
import { Select, SelectContent, SelectItem, SelectTrigger, SelectValue } from '@/kit/forms/select'
import { ActionSheet } from '@/kit/overlays/action-sheet'
import {
  Command,
  CommandEmpty,
  CommandGroup,
  CommandInput,
  CommandItem,
  CommandList,
  CommandSeparator,
  CommandShortcut,
} from '@/kit/overlays/command'
import { CommandDialog } from '@/kit/overlays/command-dialog'
import { ConfirmSheet } from '@/kit/overlays/confirm-sheet'
import {
  Dialog,
  DialogContent,
  DialogDescription,
  DialogFooter,
  DialogHeader,
  DialogTitle,
  DialogTrigger,
} from '@/kit/overlays/dialog'
import {
  Drawer,
  DrawerClose,
  DrawerContent,
  DrawerDescription,
  DrawerFooter,
  DrawerHeader,
  DrawerTitle,
  DrawerTrigger,
} from '@/kit/overlays/drawer'
import {
  DropdownMenu,
  DropdownMenuCheckboxItem,
  DropdownMenuContent,
  DropdownMenuItem,
  DropdownMenuLabel,
  DropdownMenuRadioGroup,
  DropdownMenuRadioItem,
  DropdownMenuSeparator,
  DropdownMenuShortcut,
  DropdownMenuSub,
  DropdownMenuSubContent,
  DropdownMenuSubTrigger,
  DropdownMenuTrigger,
} from '@/kit/overlays/dropdown-menu'
import {
  Popover,
  PopoverContent,
  PopoverDescription,
  PopoverHeader,
  PopoverTitle,
  PopoverTrigger,
} from '@/kit/overlays/popover'
import {
  ResponsiveDialog,
  ResponsiveDialogClose,
  ResponsiveDialogContent,
  ResponsiveDialogDescription,
  ResponsiveDialogFooter,
  ResponsiveDialogHeader,
  ResponsiveDialogStep,
  ResponsiveDialogTitle,
  ResponsiveDialogTrigger,
} from '@/kit/overlays/responsive-dialog'
import {
  Sheet,
  SheetClose,
  SheetContent,
  SheetDescription,
  SheetFooter,
  SheetHeader,
  SheetTitle,
  SheetTrigger,
} from '@/kit/overlays/sheet'
import { Sample } from '../sample'

/**
 * The keys go to `Drawer` as `direction` and to `SheetContent` as `side`, while the values are
 * only text on the trigger buttons. Changing a label is harmless, but a key must remain a side
 * both components accept.
 */
const SIDES = { bottom: 'پایین', top: 'بالا', left: 'آغاز', right: 'پایان' }
/**
 * `Object.entries` types its keys as plain string, so the assertion restores the union of the four
 * sides. It checks nothing at run time. Insertion order is kept, which gives the buttons in the
 * order bottom, top, left, right.
 */
const sides = Object.entries(SIDES) as [keyof typeof SIDES, string][]

/**
 * Used by the appointment sheet's submit button and by the notifications group. It only raises a
 * toast: the action in it answers with a second, success toast and reverts no data.
 */
function toastWithUndo() {
  // The id is fixed, so repeated calls all refer to the same toast instead of naming a new one
  // each time. The infinite duration means no timer takes the undo action away before the user has
  // decided.
  toast('نوبت نگار احمدی بسته شد.', {
    id: 'settled',
    duration: Number.POSITIVE_INFINITY,
    action: { label: 'برگرداندن', onClick: () => toast.success('نوبت برگشت.') },
    actionButtonStyle: TOUCH_TOAST_ACTION_STYLE,
  })
}

/**
 * An editing sheet with two layers inside it. The parent owns whether the sheet is open, and the
 * sheet owns which inner layer is showing. The component stays mounted while closed, because the
 * parent renders it unconditionally and only flips `open`, so its local state outlives a close.
 */
function AppointmentSheet({ open, onOpenChange }: { open: boolean; onOpenChange: (open: boolean) => void }) {
  // One value instead of two booleans, so the date step and the delete confirmation cannot be open
  // together. Null means the plain form is showing.
  const [step, setStep] = useState<'date' | 'delete' | null>(null)
  // Takes no arguments, which lets it serve both as `onBack` and as the confirmation's
  // `onOpenChange`. Any change the confirmation reports therefore counts as leaving; entering it
  // happens only through `setStep('delete')`.
  const leaveStep = () => setStep(null)
  // Clears the inner layer as well as closing the sheet. With only the second call, `step` would
  // still be 'delete' and the confirmation would be waiting the next time the sheet opened.
  const remove = () => {
    leaveStep()
    onOpenChange(false)
  }
  // Both inner layers sit inside the sheet's content, so they belong to the open sheet and don't
  // replace it. The month select is uncontrolled: it begins at '9', and picking '10' changes
  // neither `step` nor the date printed on the button, which is fixed text. The submit button
  // raises the undo toast and leaves the sheet open, since it never calls `onOpenChange`.
  return (
    <ResponsiveDialog open={open} onOpenChange={onOpenChange}>
      <ResponsiveDialogContent>
        <ResponsiveDialogHeader>
          <ResponsiveDialogTitle>ویرایش نوبت</ResponsiveDialogTitle>
          <ResponsiveDialogDescription>رنگ ریشه، با پریسا</ResponsiveDialogDescription>
        </ResponsiveDialogHeader>
        <FieldGroup>
          <Field>
            <FieldLabel htmlFor="sheet-customer">مشتری</FieldLabel>
            <Input id="sheet-customer" defaultValue="نگار احمدی" />
          </Field>
          <Field>
            <FieldLabel htmlFor="sheet-note">یادداشت</FieldLabel>
            <Input id="sheet-note" />
          </Field>
          <Button variant="outline" onClick={() => setStep('date')}>
            <CalendarIcon data-icon="inline-start" />
            سه‌شنبه ۲۵ آذر
          </Button>
        </FieldGroup>
        <ResponsiveDialogStep
          open={step === 'date'}
          onBack={leaveStep}
          title="انتخاب تاریخ"
          description="ماه را انتخاب کنید."
        >
          <Select defaultValue="9">
            <SelectTrigger aria-label="ماه">
              <SelectValue />
            </SelectTrigger>
            <SelectContent>
              <SelectItem value="9">آذر</SelectItem>
              <SelectItem value="10">دی</SelectItem>
            </SelectContent>
          </Select>
        </ResponsiveDialogStep>
        <ConfirmSheet
          destructive
          open={step === 'delete'}
          onOpenChange={leaveStep}
          title="این نوبت حذف شود؟"
          description="نوبت از تقویم پاک می‌شود و برنمی‌گردد."
          confirmLabel="حذف شود"
          onConfirm={remove}
        />
        <ResponsiveDialogFooter>
          <Button variant="neutral" onClick={() => setStep('delete')}>
            حذف نوبت
          </Button>
          <Button onClick={toastWithUndo}>ثبت نوبت</Button>
        </ResponsiveDialogFooter>
      </ResponsiveDialogContent>
    </ResponsiveDialog>
  )
}

/**
 * Rendered twice by the main component, inside the search dialog and directly on the page. It
 * takes no props and knows nothing about `shown`, so choosing a name raises a toast with the
 * item's value but does not itself close the dialog around it.
 */
function CustomerSearch() {
  // `index === 1` marks just the second name as checked. The names double as keys and must differ.
  // The last item stands outside the group, after the separator, and states its `value` explicitly
  // because its content also holds an icon and a shortcut letter next to the text.
  return (
    <Command className="shadow-card">
      <CommandInput aria-label="جست‌وجوی مشتری" placeholder="جست‌وجو" />
      <CommandList>
        <CommandEmpty>چیزی پیدا نشد.</CommandEmpty>
        <CommandGroup heading="مشتری‌ها">
          {['نگار احمدی', 'مهسا رضایی', 'الهام صادقی'].map((name, index) => (
            <CommandItem key={name} data-checked={index === 1} onSelect={(value) => toast(value)}>
              <UserIcon />
              {name}
            </CommandItem>
          ))}
        </CommandGroup>
        <CommandSeparator />
        <CommandItem value="مشتری جدید">
          <PlusIcon />
          مشتری جدید
          <CommandShortcut>N</CommandShortcut>
        </CommandItem>
      </CommandList>
    </Command>
  )
}

/**
 * Holds the state for the controlled overlays and lays out the groups. The two helpers below keep
 * a button and its overlay in step: both are given the same name, one writes it and the other
 * compares against it.
 */
export default function Overlays() {
  // A single name means at most one of these four overlays is open, and writing another name
  // closes the current one and opens the next in the same update. Null means none of them is open.
  const [shown, setShown] = useState<'appointment' | 'confirm' | 'actions' | 'search' | null>(null)
  // Builds the `open` and `onOpenChange` props for one overlay. The reported boolean is ignored,
  // so every change request closes; opening goes through `setShown`. Pass one of the four names:
  // the type also admits null, and `stateOf(null)` would be open exactly when nothing is shown.
  const stateOf = (name: typeof shown) => ({ open: shown === name, onOpenChange: () => setShown(null) })
  // A plain function that returns an element, called inline rather than used as a component. For
  // example, `opener('search', …)` sets `shown` to 'search', after which `stateOf('search')`
  // yields open as true and the other three yield false.
  const opener = (name: typeof shown, label: string) => (
    <Button variant="outline" onClick={() => setShown(name)}>
      {label}
    </Button>
  )

  // The reminder's `onConfirm` returns a promise that settles after 1500 ms and then clears
  // `shown`, so that sheet can stay up while the work runs. The action sheet moves on by writing
  // another name, so a close reported after `onSelect` would reset it to null and lose the next
  // overlay. `Array.from` over the digit string yields nine paragraphs, each digit serving as both
  // key and number. Triggers use `asChild` so that the `Button` itself becomes the trigger instead
  // of being nested in another button.
  return (
    <>
      <Sample title="برگه‌ها">
        {opener('appointment', 'ویرایش نوبت')}
        <AppointmentSheet {...stateOf('appointment')} />
        {opener('confirm', 'ارسال یادآوری')}
        <ConfirmSheet
          {...stateOf('confirm')}
          title="یادآوری فرستاده شود؟"
          description="برای ۱۲ مشتریِ فردا پیامک می‌رود."
          confirmLabel="بفرست"
          onConfirm={() => new Promise((done) => setTimeout(done, 1500)).then(() => setShown(null))}
        />
        {opener('actions', 'کارهای نوبت')}
        <ActionSheet
          {...stateOf('actions')}
          title="نوبت نگار احمدی"
          actions={[
            { key: 'edit', label: 'ویرایش', onSelect: () => setShown('appointment') },
            { key: 'remind', label: 'یادآوری', help: 'از کیف پیامک کم می‌شود.', onSelect: () => setShown('confirm') },
          ]}
        />
        <ResponsiveDialog>
          <ResponsiveDialogTrigger asChild>
            <Button variant="outline">قوانین رزرو</Button>
          </ResponsiveDialogTrigger>
          <ResponsiveDialogContent>
            <ResponsiveDialogHeader>
              <ResponsiveDialogTitle>قوانین رزرو</ResponsiveDialogTitle>
            </ResponsiveDialogHeader>
            {Array.from('۱۲۳۴۵۶۷۸۹', (number) => (
              <p key={number} className="mb-6">
                {number}. مشتری تا ۲۴ ساعت پیش از نوبت می‌تواند آن را لغو یا جابه‌جا کند. پس از آن بیعانه برنمی‌گردد و وقت
                برای مشتری‌های فهرست انتظار باز می‌شود.
              </p>
            ))}
            <ResponsiveDialogFooter>
              <ResponsiveDialogClose asChild>
                <Button>فهمیدم</Button>
              </ResponsiveDialogClose>
            </ResponsiveDialogFooter>
          </ResponsiveDialogContent>
        </ResponsiveDialog>
      </Sample>

      <Sample title="پنجره، کشو و پنل">
        <Dialog>
          <DialogTrigger asChild>
            <Button variant="outline">پنجره</Button>
          </DialogTrigger>
          <DialogContent>
            <DialogHeader>
              <DialogTitle>نسخهٔ تازه آماده است</DialogTitle>
              <DialogDescription>با به‌روزرسانی، کارهای ذخیره‌شده سر جایشان می‌مانند.</DialogDescription>
            </DialogHeader>
            <DialogFooter showCloseButton>
              <Button>به‌روزرسانی</Button>
            </DialogFooter>
          </DialogContent>
        </Dialog>
        {sides.map(([side, name]) => (
          <Drawer key={side} direction={side}>
            <DrawerTrigger asChild>
              <Button variant="outline">کشو از {name}</Button>
            </DrawerTrigger>
            <DrawerContent>
              <DrawerHeader>
                <DrawerTitle>فیلتر تقویم</DrawerTitle>
                <DrawerDescription>فقط نوبت‌های پریسا را می‌بینید.</DrawerDescription>
              </DrawerHeader>
              <DrawerFooter>
                <DrawerClose asChild>
                  <Button>نمایش</Button>
                </DrawerClose>
              </DrawerFooter>
            </DrawerContent>
          </Drawer>
        ))}
        {sides.map(([side, name]) => (
          <Sheet key={side}>
            <SheetTrigger asChild>
              <Button variant="outline">پنل از {name}</Button>
            </SheetTrigger>
            <SheetContent side={side}>
              <SheetHeader>
                <SheetTitle>فیلتر تقویم</SheetTitle>
                <SheetDescription>فقط نوبت‌های پریسا را می‌بینید.</SheetDescription>
              </SheetHeader>
              <SheetFooter>
                <SheetClose asChild>
                  <Button>نمایش</Button>
                </SheetClose>
              </SheetFooter>
            </SheetContent>
          </Sheet>
        ))}
      </Sample>

      <Sample title="شناورها">
        <Popover>
          <PopoverTrigger asChild>
            <Button variant="outline">بیعانه چیست؟</Button>
          </PopoverTrigger>
          <PopoverContent>
            <PopoverHeader>
              <PopoverTitle>بیعانه</PopoverTitle>
              <PopoverDescription>مبلغی که مشتری هنگام رزرو می‌پردازد و از حسابش کم می‌شود.</PopoverDescription>
            </PopoverHeader>
          </PopoverContent>
        </Popover>
        <DropdownMenu>
          <DropdownMenuTrigger asChild>
            <Button variant="outline">بیشتر</Button>
          </DropdownMenuTrigger>
          <DropdownMenuContent>
            <DropdownMenuLabel>نوبت نگار احمدی</DropdownMenuLabel>
            <DropdownMenuItem onSelect={() => setShown('appointment')}>
              <PencilIcon />
              ویرایش
              <DropdownMenuShortcut>E</DropdownMenuShortcut>
            </DropdownMenuItem>
            <DropdownMenuCheckboxItem defaultChecked>یادآوری پیامکی</DropdownMenuCheckboxItem>
            <DropdownMenuSub>
              <DropdownMenuSubTrigger>همکار</DropdownMenuSubTrigger>
              <DropdownMenuSubContent>
                <DropdownMenuRadioGroup defaultValue="parisa">
                  <DropdownMenuRadioItem value="parisa">پریسا</DropdownMenuRadioItem>
                  <DropdownMenuRadioItem value="samira">سمیرا</DropdownMenuRadioItem>
                </DropdownMenuRadioGroup>
              </DropdownMenuSubContent>
            </DropdownMenuSub>
            <DropdownMenuSeparator />
            <DropdownMenuItem variant="destructive">
              <Trash2Icon />
              حذف
            </DropdownMenuItem>
          </DropdownMenuContent>
        </DropdownMenu>
        {opener('search', 'جست‌وجوی سریع')}
        <CommandDialog {...stateOf('search')} title="جست‌وجوی سریع" description="نام مشتری را بنویسید.">
          <CustomerSearch />
        </CommandDialog>
      </Sample>

      <Sample title="اعلان‌ها">
        <Button variant="outline" onClick={() => toast.success('نوبت ثبت شد.')}>
          موفق
        </Button>
        <Button
          variant="outline"
          onClick={() =>
            toast.error('درخواست‌ها زیاد شد. کمی بعد دوباره امتحان کنید.', {
              description: 'چیزی ذخیره نشده است.',
              closeButton: true,
            })
          }
        >
          خطا
        </Button>
        <Button variant="outline" onClick={toastWithUndo}>
          برگشت‌پذیر
        </Button>
      </Sample>

      <Sample title="فهرست با جست‌وجو" className="max-w-sm">
        <CustomerSearch />
      </Sample>
    </>
  )
}
