/*
 * Shows buttons side by side in groups for variants, sizes and states. No button has a handler and
 * the section keeps no state, so the looks stay as written: the busy button never finishes, and
 * the one marked as expanded opens no menu.
 */
import { Camera, Check, ChevronDown, Pencil, Plus, X } from 'lucide-react'
import { Button } from '@/kit/actions/button'
import { Fab } from '@/kit/actions/fab'
import { Sample } from '../sample'

/**
 * The gallery loads this default export by file name. Buttons that hold just an icon need an
 * aria-label, because the icon gives them no readable name. The link variant wraps a real anchor
 * through asChild, and the section variant is paired with a data-section value. When adding a
 * variant, keep it beside its peers so that differences remain visible.
 */
export default function ActionSamples() {
  return (
    <>
      <Sample title="دکمه‌ها">
        <Button>ثبت نوبت</Button>
        <Button variant="tonal">افزودن خدمت</Button>
        <Button variant="neutral">بعداً</Button>
        <Button variant="outline">ویرایش</Button>
        <Button variant="text">رد شدن</Button>
        <Button variant="destructive">لغو نوبت</Button>
        <Button variant="section" data-section="money">
          دریافت پول
        </Button>
        <Button variant="photo">
          <Camera data-icon="inline-start" />
          عکس
        </Button>
        <Button variant="link" asChild>
          <a href="#more">بیشتر بدانید</a>
        </Button>
      </Sample>
      <Sample title="اندازه‌ها">
        <Button size="lg">ادامه</Button>
        <Button size="sm">
          <Plus data-icon="inline-start" />
          نوبت
        </Button>
        <Button size="xs" variant="neutral">
          امروز
        </Button>
        <Button size="icon-lg" variant="tonal" aria-label="عکس">
          <Camera />
        </Button>
        <Button size="icon" aria-label="انجام شد">
          <Check />
        </Button>
        <Button size="icon-sm" variant="outline" aria-label="بستن">
          <X />
        </Button>
        <Button size="icon-xs" variant="neutral" aria-label="ویرایش">
          <Pencil />
        </Button>
        <Fab aria-label="نوبت جدید">
          <Plus />
        </Fab>
      </Sample>
      <Sample title="حالت‌ها">
        <Button disabled>خاموش</Button>
        <Button busy>در حال ذخیره…</Button>
        <Button variant="outline" aria-haspopup="menu" aria-expanded>
          همهٔ همکاران
          <ChevronDown data-icon="inline-end" />
        </Button>
        <Button variant="outline" aria-invalid>
          انتخاب مشتری
        </Button>
      </Sample>
    </>
  )
}
