/*
 * Shows tabs, accordions and a carousel with fixed sample content. No state is held here: tabs and
 * accordions receive a starting value through `defaultValue` and look after themselves from then
 * on. What ties the parts together is the `value` string, which must be the same on a trigger and
 * its panel, and must match `defaultValue` for something to be open at first.
 */
import { CalendarDays, List } from 'lucide-react'
import { Accordion, AccordionContent, AccordionItem, AccordionTrigger } from '@/kit/containers/accordion'
import { Carousel, CarouselContent, CarouselItem, CarouselNext, CarouselPrevious } from '@/kit/containers/carousel'
import { Tabs, TabsContent, TabsList, TabsTrigger } from '@/kit/containers/tabs'
import { Sample } from '../sample'

/**
 * Each entry is a pair: title first, text second. TypeScript infers plain string arrays, so it
 * would not notice a swapped pair. The title is also the React key of its slide and must stay
 * unique.
 */
const TIPS = [
  ['یادآوری نوبت', 'یک روز پیش از نوبت، برای مشتری پیامک می‌رود.'],
  ['بیعانه', 'برای نوبت‌های آنلاین، بخشی از مبلغ را پیش بگیرید.'],
  ['نظرسنجی', 'بعد از هر مراجعه، نظر مشتری را بپرسید.'],
  ['اعتبار تولد', 'روز تولد مشتری به او اعتبار هدیه بدهید.'],
]

/**
 * The same values, such as `hair`, appear in both vertical examples without clashing, because each
 * `Tabs` keeps its own selection. The list of variants is `as const` so that `variant` has the
 * literal type `'default' | 'line'`; as a plain `string` it would no longer be limited to those
 * two names.
 */
export default function TabsSamples() {
  // An accordion of type `multiple` takes an array as its starting value, since several items can
  // be open at once, while `single` takes one string. Slides are 4/5 of the width on narrow
  // screens, so about a fifth is left for the edge of the next one; from `md` up they are 2/5,
  // which puts about two and a half of the four tips in view. The previous and next buttons get no
  // props, so their place inside `Carousel` is what links them to it.
  return (
    <>
      <Sample title="برگه‌ها" className="items-start gap-8">
        <Tabs defaultValue="upcoming">
          <TabsList aria-label="مراجعه‌ها">
            <TabsTrigger value="upcoming">آینده</TabsTrigger>
            <TabsTrigger value="past">گذشته</TabsTrigger>
            <TabsTrigger value="cancelled">لغوشده</TabsTrigger>
          </TabsList>
          <TabsContent value="upcoming">دو نوبت در پیش است.</TabsContent>
          <TabsContent value="past">دوازده مراجعه تا امروز.</TabsContent>
          <TabsContent value="cancelled">یک نوبت لغو شده است.</TabsContent>
        </Tabs>
        <Tabs defaultValue="day" activationMode="manual">
          <TabsList aria-label="نمای تقویم">
            <TabsTrigger value="day">
              <CalendarDays data-icon="inline-start" />
              روز
            </TabsTrigger>
            <TabsTrigger value="list">
              <List data-icon="inline-start" />
              فهرست
            </TabsTrigger>
            <TabsTrigger value="month" disabled>
              ماه
            </TabsTrigger>
          </TabsList>
        </Tabs>
        <Tabs defaultValue="invoices">
          <TabsList variant="line" aria-label="مالی">
            <TabsTrigger value="invoices">فاکتورها</TabsTrigger>
            <TabsTrigger value="payments">پرداخت‌ها</TabsTrigger>
            <TabsTrigger value="deposits">بیعانه‌ها</TabsTrigger>
          </TabsList>
        </Tabs>
      </Sample>

      <Sample title="برگه‌های عمودی" className="items-start gap-8">
        {(['default', 'line'] as const).map((variant) => (
          <Tabs key={variant} defaultValue="hair" orientation="vertical">
            <TabsList variant={variant} aria-label="دستهٔ خدمت">
              <TabsTrigger value="hair">رنگ و مش</TabsTrigger>
              <TabsTrigger value="nails">ناخن</TabsTrigger>
            </TabsList>
            <TabsContent value="hair" className="p-3">
              هشت خدمت
            </TabsContent>
            <TabsContent value="nails" className="p-3">
              پنج خدمت
            </TabsContent>
          </Tabs>
        ))}
      </Sample>

      <Sample title="بخش‌های بازشونده" className="grid items-start md:grid-cols-2">
        <Accordion type="multiple" defaultValue={['history']}>
          <AccordionItem value="history">
            <AccordionTrigger>کارت‌های استفاده‌شده</AccordionTrigger>
            <AccordionContent>
              <p>هدیهٔ تولد، ۲۰۰٬۰۰۰ تومان</p>
              <p>تخفیف اولین مراجعه، ۱۵ درصد</p>
            </AccordionContent>
          </AccordionItem>
          <AccordionItem value="ledger">
            <AccordionTrigger>گردش کیف پول</AccordionTrigger>
            <AccordionContent>سه تراکنش در آذر</AccordionContent>
          </AccordionItem>
          <AccordionItem value="expired" disabled>
            <AccordionTrigger>کارت‌های منقضی</AccordionTrigger>
          </AccordionItem>
        </Accordion>
        <Accordion type="single" defaultValue="cancel">
          <AccordionItem value="cancel">
            <AccordionTrigger>مشتری تا کی می‌تواند لغو کند؟</AccordionTrigger>
            <AccordionContent>تا ۲۴ ساعت پیش از نوبت.</AccordionContent>
          </AccordionItem>
          <AccordionItem value="refund">
            <AccordionTrigger>بیعانه کی برمی‌گردد؟</AccordionTrigger>
            <AccordionContent>وقتی نوبت به‌موقع لغو شود.</AccordionContent>
          </AccordionItem>
        </Accordion>
      </Sample>

      <Sample title="اسلایدها">
        <Carousel aria-label="نکته‌ها" className="w-full">
          <CarouselContent>
            {TIPS.map(([title, text]) => (
              <CarouselItem key={title} className="basis-4/5 md:basis-2/5">
                <div className="h-full rounded-card bg-surface p-5 shadow-card">
                  <p className="text-headline">{title}</p>
                  <p className="text-body-sm text-ink-2">{text}</p>
                </div>
              </CarouselItem>
            ))}
          </CarouselContent>
          <div className="mt-3 flex justify-end gap-2">
            <CarouselPrevious />
            <CarouselNext />
          </div>
        </Carousel>
      </Sample>
    </>
  )
}
