/*
 * Shows statistic tiles, filter chips, a setup checklist and insight cards, filled with fixed
 * sample figures. Three pieces of local state drive the parts that respond: the chosen period, the
 * open checklist step and the dismissed hint. The chips and the checklist are controlled from
 * here: a value goes down as a prop, and a callback writes the next one back.
 */
import { CalendarDays, Users, Wallet } from 'lucide-react'
import { useState } from 'react'
import { Link } from '@/core/router'
import { Button } from '@/kit/actions/button'
import { FilterChips } from '@/kit/stats/filter-chips'
import { InsightCard } from '@/kit/stats/insight-card'
import { SetupChecklist, SetupChecklistItem } from '@/kit/stats/setup-checklist'
import { StatRow } from '@/kit/stats/stat-row'
import { StatTile } from '@/kit/stats/stat-tile'
import { useDismissedHint } from '@/kit/stats/use-dismissed-hint'
import { Sample } from '../sample'

/**
 * Each object is spread onto a `SetupChecklistItem`, so its keys must be props of that component.
 * Titles double as React keys and as the identity of the open step, so they must be unique.
 * `total` follows the length of this list, but `done={2}` and the checklist's heading are written
 * by hand and have to be changed along with it.
 */
const STEPS = [
  { title: 'نوع کسب‌وکار', done: true },
  { title: 'ساعات کاری', done: true },
  { title: 'خدمات', description: 'مشتری از میان همین خدمت‌ها نوبت می‌گیرد.' },
  { title: 'صفحهٔ اختصاصی', description: 'لینک نوبت‌دهی را برای مشتری‌ها بفرستید.' },
]
/**
 * The last option uses 0 for the whole range. Zero is falsy, so code that reads the period must
 * compare the value and not test whether it is set.
 */
const PERIODS = [
  { value: 7, label: '۷ روز' },
  { value: 30, label: '۳۰ روز' },
  { value: 90, label: '۹۰ روز' },
  { value: 0, label: 'همه' },
]

export default function StatSamples() {
  // The starting value matches the second entry of `PERIODS`. The tiles do not read it: picking a
  // chip changes which chip is selected and leaves the figures alone.
  const [period, setPeriod] = useState(30)
  // Holds one title, so opening a step closes the previous one. The change handler ignores its
  // argument: pressing the open step stores the same title again, and it stays open. A starting
  // title that matches no step would leave all of them closed.
  const [openStep, setOpenStep] = useState('خدمات')
  // Called before the markup, outside the condition that hides the card, since hooks must run in
  // the same order on every render.
  const hint = useDismissedHint('sample')

  // Values are ready-made strings, already in Persian digits and with their units shortened, so no
  // number formatting happens here. Tiles with `asChild` pass a `Link` as their child.
  return (
    <>
      <Sample title="عددها" className="grid grid-cols-1 items-start gap-6 md:grid-cols-2">
        <StatRow>
          <StatTile label="مراجعه" value="۱۴" note="در ۱۸ ماه" />
          <StatTile label="میانگین خرید" value="۱٫۲ م" note="تومان" info="جمع خریدها، تقسیم بر تعداد مراجعه‌ها." />
          <StatTile label="امتیاز" value="۰" emptyHint="هنوز نظری نیست" />
        </StatRow>
        <StatRow>
          <StatTile
            asChild
            label="فروش"
            scope="این هفته"
            value="۱۸٫۴ م"
            tone="success"
            icon={<Wallet />}
            section="money"
            info="جمع نوبت‌های بسته‌شدهٔ این هفته."
          >
            <Link href="/gallery/?section=stats&report=sales" />
          </StatTile>
          <StatTile
            asChild
            label="در انتظار"
            scope="امروز"
            value="۳"
            tone="brand"
            icon={<CalendarDays />}
            section="calendar"
          >
            <Link href="/gallery/?section=stats&report=pending" />
          </StatTile>
          <StatTile label="نیامدند" scope="این هفته" value="۲" tone="danger" icon={<Users />} section="customers" />
        </StatRow>
      </Sample>
      <Sample title="صافی">
        <FilterChips label="بازهٔ گزارش" options={PERIODS} value={period} onChange={setPeriod} />
      </Sample>
      <Sample title="راه‌اندازی و پیشنهاد" className="grid grid-cols-1 items-start md:grid-cols-2">
        <SetupChecklist eyebrow="راه‌اندازی" title="دو قدم تا اولین نوبت آنلاین" done={2} total={STEPS.length}>
          {STEPS.map((step) => (
            <SetupChecklistItem
              key={step.title}
              {...step}
              open={openStep === step.title}
              onOpenChange={() => setOpenStep(step.title)}
              actions={<Button size="sm">شروع</Button>}
            />
          ))}
        </SetupChecklist>
        <div className="flex flex-col gap-3">
          {!hint.dismissed && (
            <InsightCard
              eyebrow="پیشنهاد"
              title="۳ خدمت به هیچ همکاری وصل نیست"
              description="تا همکاری برایشان انتخاب نکنید، مشتری نمی‌تواند برای آن‌ها نوبت بگیرد."
              action={
                <Button size="sm" variant="tonal">
                  انتخاب همکار
                </Button>
              }
              onDismiss={hint.dismiss}
            />
          )}
          <InsightCard title="پنج‌شنبه‌ها شلوغ‌ترین روز شماست" />
        </div>
      </Sample>
    </>
  )
}
