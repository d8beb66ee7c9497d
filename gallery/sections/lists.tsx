/*
 * Renders samples of grouped list rows and a page stepper. Settings and account rows are described
 * as data and handed to AppItemGroup, while customers, appointments and services are composed from
 * ListRow with their own leading and trailing parts. Local state covers two things: the chosen
 * customer, and the current page inside Pages.
 */
import { Banknote, Bell, Clock, Globe, LogOut, Moon, Sparkles, Users } from 'lucide-react'
import { useState } from 'react'
import { toPersianDigits } from '@/core/digits'
import { Switch } from '@/kit/forms/switch'
import { type AppItem, AppItemGroup } from '@/kit/lists/app-item-group'
import { ListAddRow } from '@/kit/lists/list-add-row'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { PageSteps } from '@/kit/lists/page-steps'
import { ServiceColorBar } from '@/kit/lists/service-color-bar'
import { TimeBlock } from '@/kit/lists/time-block'
import { Avatar } from '@/kit/marks/avatar'
import { StatusDot } from '@/kit/marks/status-dot'
import { StatusPill } from '@/kit/marks/status-pill'

/**
 * Named href so that the entries below can use the shorthand property. It leads back to this same
 * gallery section, so following a row stays in the gallery.
 */
const href = '/gallery/?section=lists'

/**
 * The entries vary what a row can carry: a value, a caption, a description, a footer or a control.
 * The reminder row has an action and no href, which keeps its Switch from sitting inside a link.
 * The deposit row keeps its href but is disabled, and its footer gives the reason.
 */
const SETTINGS: AppItem[] = [
  { id: 'hours', title: 'ساعت کاری', icon: Clock, section: 'calendar', value: 'شنبه تا پنج‌شنبه', href },
  {
    id: 'reminder',
    title: 'یادآوری پیامکی',
    description: 'یک روز پیش از نوبت',
    icon: Bell,
    section: 'customers',
    action: <Switch defaultChecked aria-label="یادآوری پیامکی" />,
  },
  { id: 'team', title: 'همکاران', icon: Users, section: 'team', value: '۶ نفر', href },
  { id: 'page', title: 'صفحهٔ رزرو', icon: Globe, section: 'page', caption: 'تازه', href },
  { id: 'assistant', title: 'دستیار ورلی', icon: Sparkles, section: 'vorli', href },
  {
    id: 'deposit',
    title: 'بیعانه',
    icon: Banknote,
    section: 'money',
    href,
    disabled: true,
    footer: 'اول شمارهٔ شبا را ثبت کنید.',
  },
]

/**
 * The sign-out row is a plain link like the others and ends no session; it differs in dropping the
 * chevron.
 */
const ACCOUNT: AppItem[] = [
  { id: 'theme', title: 'پوستهٔ برنامه', icon: Moon, value: 'مطابق دستگاه', href },
  { id: 'out', title: 'خروج از حساب', icon: LogOut, href, showChevron: false },
]

/**
 * The name serves as React key and as the value compared for selection, so it must be unique. The
 * group's count={2} is a literal and has to change along with this list.
 */
const CUSTOMERS = ['نگار احمدی', 'مهسا رضایی']

function Pages() {
  // Counts from 1. The total of 4 stands both in the pages prop and in the Persian text, so change
  // both; on page 2 the text reads ۲ از ۴.
  const [page, setPage] = useState(1)
  return (
    <PageSteps label="صفحه‌ها" page={page} pages={4} onPageChange={setPage}>
      صفحهٔ {toPersianDigits(page)} از ۴
    </PageSteps>
  )
}

export default function ListSamples() {
  // Holds one name, so choosing a customer deselects the other, and clicking the chosen one again
  // leaves it selected.
  const [chosen, setChosen] = useState(CUSTOMERS[0])
  // dividerInset follows the leading part of the row: "avatar" beside an Avatar, "time" beside a
  // TimeBlock. The second appointment and the last service row have very long text, which shows
  // how a row copes when its content does not fit.
  return (
    <div className="grid items-start gap-6 md:grid-cols-2">
      <ListGroup title="مجموعه" size="lg">
        <AppItemGroup items={SETTINGS} rowSize="icon" />
      </ListGroup>
      <ListGroup title="مشتری‌ها" count={2} action={<a href={href}>همه</a>} description="کسانی که این هفته آمده‌اند">
        {CUSTOMERS.map((name) => (
          <ListRow
            key={name}
            title={name}
            description="آخرین مراجعه: ۱۴ آذر"
            leading={<Avatar name={name} decorative />}
            size="avatar"
            dividerInset="avatar"
            selected={name === chosen}
            onClick={() => setChosen(name)}
          />
        ))}
        <ListAddRow title="مشتری تازه">
          <a href={href}>مشتری تازه</a>
        </ListAddRow>
      </ListGroup>
      <ListGroup title="نوبت‌های امروز">
        <ListRow
          title="مهسا رضایی"
          description="کوتاهی مو · با پریسا"
          leading={<TimeBlock time="۱۰:۰۰" duration="۴۵ دقیقه" />}
          trailing={<StatusDot tone="info" label="در حال انجام" />}
          size="avatar"
          dividerInset="time"
        />
        <ListRow
          title="فاطمه‌سادات میرمحمدی اصفهانی نجف‌آبادی"
          description="رنگ ریشه، براشینگ، ماسک مو، اصلاح ابرو و لیفت مژه · با پریسا کاظمی و سمیرا بهرامی"
          leading={<TimeBlock time="۱۶:۳۰" duration="۲ ساعت" />}
          trailing={<StatusPill tone="success" label="قطعی" />}
          size="avatar"
          dividerInset="time"
        />
      </ListGroup>
      <ListGroup title="خدمت‌ها">
        <ListRow
          title="رنگ ریشه"
          description="پریسا کاظمی"
          leading={<ServiceColorBar color="var(--color-svc-1)" />}
          trailing="۱٬۸۵۰٬۰۰۰"
          dividerInset="none"
        />
        <ListRow
          title="رزرو آنلاین"
          trailing={<Switch aria-label="رزرو آنلاین" />}
          help="این خدمت هنوز همکاری ندارد."
          helpTone="warning"
          error="تغییر ذخیره نشد."
        />
        <ListRow title="پیوند صفحه" trailing="نشانی بسیار بلندی که در نیمهٔ ردیف جا نمی‌شود و بریده می‌شود" dense />
      </ListGroup>
      <ListGroup title="این دستگاه" variant="plain">
        <AppItemGroup items={ACCOUNT} itemSize="sm" />
      </ListGroup>
      <Pages />
    </div>
  )
}
