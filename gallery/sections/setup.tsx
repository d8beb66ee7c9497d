/*
 * Places the three stages of setting up a feature next to each other: the introduction, one step
 * in the middle and the finished state. They use a single running example, deposits for bookings,
 * but are independent elements with literal props, so nothing leads from one to the next. There is
 * no state, and the inputs are uncontrolled.
 */
import { BellIcon, CalendarCheckIcon, WalletIcon } from 'lucide-react'
import { Button } from '@/kit/actions/button'
import { Input } from '@/kit/forms/input'
import { DoneState } from '@/kit/setup/done-state'
import { FeatureIntro } from '@/kit/setup/feature-intro'
import { OptionalDivider } from '@/kit/setup/optional-divider'
import { SendNote } from '@/kit/setup/send-note'
import { SetupStep } from '@/kit/setup/setup-step'

export default function Setup() {
  // One column by default and three from the `lg` breakpoint, one per stage. The middle stage is
  // shown as step 2 of 4, so its progress display is neither at the start nor at the end. Its
  // fields are passed as children while the button and the note about messages go in through
  // `footer`, which keeps them apart from the form. The two inputs have no visible label, so
  // `aria-label` names them.
  return (
    <div className="grid gap-12 lg:grid-cols-3">
      <FeatureIntro
        specimen={
          <p className="rounded-xl bg-surface p-4 text-body-sm shadow-card">
            نگار عزیز، برای قطعی شدن نوبت ۲۰۰٬۰۰۰ تومان بیعانه بپردازید.
          </p>
        }
        title="با بیعانه، نوبت‌ها جدی گرفته می‌شوند"
        benefits={[
          { icon: <CalendarCheckIcon />, text: 'مشتریِ بیعانه‌داده سر وقت می‌آید.' },
          { icon: <WalletIcon />, text: 'مبلغ هنگام تسویه از حسابش کم می‌شود.' },
          { icon: <BellIcon />, text: 'رسید که برسد، خبرتان می‌کنیم.' },
        ]}
        action={<Button size="lg">راه‌اندازی بیعانه</Button>}
      />
      <SetupStep
        step={2}
        total={4}
        title="بیعانه به کدام کارت واریز شود؟"
        description="مشتری این شماره را هنگام رزرو می‌بیند."
        footer={
          <>
            <Button size="lg">ادامه</Button>
            <SendNote>تا پایان راه‌اندازی پیامکی فرستاده نمی‌شود.</SendNote>
          </>
        }
      >
        <div className="flex flex-col gap-5">
          <Input aria-label="شمارهٔ کارت" placeholder="شمارهٔ کارت" />
          <OptionalDivider />
          <Input aria-label="نام بانک" placeholder="نام بانک" />
        </div>
      </SetupStep>
      <DoneState
        title="بیعانه روشن شد"
        next="از رزرو بعدی، مشتری پیش از قطعی شدن نوبت بیعانه می‌پردازد."
        actions={
          <>
            <Button size="lg">رفتن به تقویم</Button>
            <Button size="lg" variant="neutral">
              تنظیمات بیعانه
            </Button>
          </>
        }
      />
    </div>
  )
}
