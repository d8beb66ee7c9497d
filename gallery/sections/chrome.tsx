/*
 * Renders three samples of page chrome: a customer's profile, a step-by-step flow and a form with
 * its own action bar. In the first, the profile header's ref feeds a scroll hook, and the hook's
 * answer decides whether the app header shows its title. In the second, one step number is shared
 * by the progress display, the close button and the two footer buttons. The flow and the form sit
 * in the SCREEN frame, while the profile stays in the page's own scroll.
 */
import { CalendarPlus, Ellipsis, Gift, MessageCircle, Pencil, Phone, Plus, Search } from 'lucide-react'
import { useRef, useState } from 'react'
import { Button } from '@/kit/actions/button'
import { AppHeader } from '@/kit/chrome/app-header'
import { DetailAction } from '@/kit/chrome/detail-action'
import { HeaderIconButton } from '@/kit/chrome/header-icon-button'
import { PageTitle } from '@/kit/chrome/page-title'
import { ProfileHeader } from '@/kit/chrome/profile-header'
import { StickyFooter, StickyFooterSpacer } from '@/kit/chrome/sticky-footer'
import { StickyFormActions } from '@/kit/chrome/sticky-form-actions'
import { useScrolledAway } from '@/kit/chrome/use-scrolled-away'
import { toast } from '@/kit/feedback/toast'
import { Avatar } from '@/kit/marks/avatar'
import { Sample } from '../sample'

// Paint containment makes the frame the screen of the fixed bars inside it.
const SCREEN = 'block overflow-hidden rounded-card border contain-paint'

/**
 * The profile sample goes without SCREEN because overflow-hidden would turn the frame into the
 * scroll container that sticky positions are measured against. In the flow, a fixed footer takes
 * no room in the layout, so StickyFooterSpacer holds space for it below the text.
 */
export default function ChromeSamples() {
  // Stays within 1 to 4, since the back button uses Math.max(1, step - 1) and the next button
  // Math.min(4, step + 1): from 4, next gives min(4, 5) = 4. The upper bound is written again as
  // the progress total, so change both together. Closing goes back to step 1.
  const [step, setStep] = useState(2)
  // Null during the first render, so the hook is handed the ref object and not the element.
  const profile = useRef<HTMLDivElement>(null)
  // Passed on negated: while the profile header is in view the bar hides its title, as the same
  // name already stands below it.
  const scrolledAway = useScrolledAway(profile)

  return (
    <>
      <Sample title="پروندهٔ مشتری" className="block">
        <AppHeader
          title="نگار احمدی"
          titleHidden={!scrolledAway}
          onBack={() => history.back()}
          actions={
            <>
              <HeaderIconButton aria-label="ویرایش">
                <Pencil />
              </HeaderIconButton>
              <HeaderIconButton aria-label="بیشتر">
                <Ellipsis />
              </HeaderIconButton>
            </>
          }
        />
        <ProfileHeader
          ref={profile}
          className="mt-2 mb-8"
          media={<Avatar size="lg" name="نگار احمدی" decorative />}
          name="نگار احمدی"
          meta="مشتری از خرداد ۱۴۰۲"
          actions={
            <>
              <DetailAction asChild section="customers" icon={<Phone />} label="تماس">
                <a href="tel:09123456789">تماس</a>
              </DetailAction>
              <DetailAction section="page" icon={<MessageCircle />} label="پیامک" />
              <DetailAction section="calendar" icon={<CalendarPlus />} label="نوبت" />
              <DetailAction icon={<Gift />} label="اعتبار" />
            </>
          }
        />
        <PageTitle
          as="h2"
          title="مراجعه‌ها"
          description="۱۴ مراجعه در ۱۸ ماه"
          action={
            <Button size="sm" variant="tonal">
              <Plus data-icon="inline-start" />
              نوبت
            </Button>
          }
        />
      </Sample>
      <Sample title="کار چندقدمی" className={SCREEN}>
        <AppHeader
          variant="flow"
          sticky={false}
          title="نوبت جدید"
          progress={{ step, total: 4 }}
          onClose={() => setStep(1)}
        />
        <p className="p-4">خدمت و همکار را انتخاب کنید.</p>
        <StickyFooterSpacer className="h-32" />
        <StickyFooter className="lg:m-4">
          <Button variant="neutral" onClick={() => setStep(Math.max(1, step - 1))}>
            قدم قبل
          </Button>
          <Button onClick={() => setStep(Math.min(4, step + 1))}>ادامه</Button>
        </StickyFooter>
      </Sample>
      <Sample title="فرم" className={SCREEN}>
        <AppHeader
          variant="root"
          sticky={false}
          leading={<span className="text-title-2">سالن مهتاب</span>}
          actions={
            <HeaderIconButton aria-label="جست‌وجو">
              <Search />
            </HeaderIconButton>
          }
        />
        <p className="p-4">نام و نشانی مجموعه</p>
        <StickyFormActions className="lg:m-4">
          <Button variant="neutral">بعداً</Button>
          <Button onClick={() => toast.success('ذخیره شد.')}>ذخیره</Button>
        </StickyFormActions>
      </Sample>
    </>
  )
}
