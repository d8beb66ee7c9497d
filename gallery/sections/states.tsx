/*
 * Shows feedback components in four titled groups: messages, empty and failed states, loading
 * placeholders, and progress. Their content is written in place as literals, so nothing is fetched
 * and no state is kept. The one handler defined here belongs to the error state, whose retry
 * reloads the page.
 */
import { CalendarDays, CircleAlert, Info, TriangleAlert, Users, X } from 'lucide-react'
import { Button } from '@/kit/actions/button'
import { Card } from '@/kit/containers/card'
import { Alert, AlertAction, AlertDescription, AlertTitle } from '@/kit/feedback/alert'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { ErrorState } from '@/kit/feedback/error-state'
import { FormSkeleton } from '@/kit/feedback/form-skeleton'
import { ListSkeleton } from '@/kit/feedback/list-skeleton'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'
import { Progress } from '@/kit/feedback/progress'
import { Spinner } from '@/kit/feedback/spinner'
import { Sample } from '../sample'

/**
 * Shared by the first three groups: one column on narrow screens, two from `md` up. `items-start`
 * lets a short card keep its own height instead of stretching to match a taller neighbour in the
 * same row. The progress group leaves it out.
 */
const COLUMNS = 'grid items-start md:grid-cols-2'

/**
 * The alerts cover different mixes of parts: title alone, description alone without an icon, both
 * together, and both with an action. A component that accepts these parts has to hold its layout
 * when one of them is absent.
 */
export default function StateSamples() {
  // `location` is read inside the retry callback, so it is touched on a press and not while
  // rendering. Icon-only and text-free controls, such as the close button and the progress bars,
  // carry an `aria-label` because no visible text names them.
  return (
    <>
      <Sample title="پیام‌ها" className={COLUMNS}>
        <Alert>
          <Info />
          <AlertTitle>نوبت‌ها تا پایان آذر باز است.</AlertTitle>
        </Alert>
        <Alert variant="destructive">
          <AlertDescription>فهرست همکاران نیامد.</AlertDescription>
        </Alert>
        <Alert variant="info">
          <Info />
          <AlertTitle>اتصال برگشت</AlertTitle>
          <AlertDescription>۳ نوبت همگام شد.</AlertDescription>
          <AlertAction>
            <Button size="icon-xs" variant="text" aria-label="بستن">
              <X />
            </Button>
          </AlertAction>
        </Alert>
        <Alert variant="warning">
          <TriangleAlert />
          <AlertTitle>کیف پیامک رو به پایان است</AlertTitle>
          <AlertDescription>
            برای ۴۰ یادآوری دیگر کافی است. <a href="#wallet">شارژ کنید</a>
          </AlertDescription>
        </Alert>
        <Alert variant="destructive">
          <CircleAlert />
          <AlertTitle>نوبت ثبت نشد</AlertTitle>
          <AlertDescription>پریسا در این ساعت نوبت دیگری دارد.</AlertDescription>
        </Alert>
      </Sample>
      <Sample title="خالی و ناموفق" className={COLUMNS}>
        <Card className="py-0">
          <AppEmptyState
            icon={CalendarDays}
            title="امروز نوبتی ندارید"
            description="روی یک ساعت خالی بزنید تا نوبت بسازید."
          />
        </Card>
        <AppEmptyState
          variant="outline"
          size="compact"
          icon={Users}
          title="هنوز همکاری ندارید"
          action={<Button>دعوت همکار</Button>}
        />
        <ErrorState
          title="مشتری‌ها بارگذاری نشد"
          body="اتصال اینترنت را بررسی کنید."
          onRetry={() => location.reload()}
        />
        <NoWorkspaceNotice />
      </Sample>
      <Sample title="در حال بارگذاری" className={COLUMNS}>
        <ListSkeleton rows={3} />
        <FormSkeleton fields={2} />
      </Sample>
      <Sample title="پیشرفت">
        <Progress value={60} aria-label="راه‌اندازی سالن" />
        <Progress value={25} aria-label="پیامک‌های فرستاده" className="h-1.5" />
        <Spinner size="sm" />
        <Spinner />
        <Spinner size="lg" />
        <Spinner size="xl" />
      </Sample>
    </>
  )
}
