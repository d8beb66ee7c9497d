/*
 * Renders samples of cards, item rows, a breadcrumb, joined button groups and a table. Two
 * constant lists feed the repeated parts: ITEMS becomes the item rows and SALES the table body,
 * while the rest is written out in the markup. The component holds no state and gives its buttons
 * no handlers, so what it passes down is the same on every render. The table's footer totals are
 * literals too, and have to be kept in step with SALES by hand.
 */
import { CalendarHeart, ChevronDown, Gift } from 'lucide-react'
import { Button } from '@/kit/actions/button'
import {
  Breadcrumb,
  BreadcrumbEllipsis,
  BreadcrumbItem,
  BreadcrumbLink,
  BreadcrumbList,
  BreadcrumbPage,
  BreadcrumbSeparator,
} from '@/kit/containers/breadcrumb'
import { ButtonGroup, ButtonGroupSeparator, ButtonGroupText } from '@/kit/containers/button-group'
import {
  Card,
  CardAction,
  CardContent,
  CardDescription,
  CardFooter,
  CardHeader,
  CardTitle,
} from '@/kit/containers/card'
import { Item, ItemActions, ItemContent, ItemDescription, ItemGroup, ItemMedia, ItemTitle } from '@/kit/containers/item'
import { NextStepCard } from '@/kit/containers/next-step-card'
import {
  Table,
  TableBody,
  TableCaption,
  TableCell,
  TableFooter,
  TableHead,
  TableHeader,
  TableRow,
} from '@/kit/containers/table'
import { Input } from '@/kit/forms/input'
import { Select, SelectContent, SelectItem, SelectTrigger, SelectValue } from '@/kit/forms/select'
import { StatusPill } from '@/kit/marks/status-pill'
import { Sample } from '../sample'

/**
 * Columns are matched by position: name, number of appointments, sales in toman, in the order of
 * the three TableHead cells, so swapping two values puts them under the wrong heading. The amounts
 * are text with Persian digits and separators and cannot be added as they stand. The footer
 * therefore repeats the sums: 28 + 11 = 39, and 34,500,000 + 8,200,000 = 42,700,000. The name is
 * the row's React key and the cell text is the cell's key, so names must be unique, and so must
 * the values within one row.
 */
const SALES = [
  ['پریسا کاظمی', '۲۸', '۳۴٬۵۰۰٬۰۰۰'],
  ['سمیرا بهرامی', '۱۱', '۸٬۲۰۰٬۰۰۰'],
]
/**
 * Pairs of variant and size, with a different size for each variant; this is not the full grid of
 * combinations. Without "as const" both values would widen to string and lose the literal types
 * that the Item props are checked against. The variant alone is the React key, so a second row
 * with the same variant and another size would need a key built from both.
 */
const ITEMS = [
  ['outline', 'default'],
  ['muted', 'sm'],
  ['default', 'xs'],
] as const

/**
 * Icon-only buttons and the bare inputs carry an aria-label, because they have no visible text of
 * their own to be named by. The reminder Select is uncontrolled: defaultValue "day" picks the
 * first choice and has to equal the value of one of its SelectItems. The item rows set
 * role="listitem" themselves, a role that ARIA expects to find inside a list. In the breadcrumb
 * the last entry is a BreadcrumbPage with no href, since it stands for the current page.
 */
export default function ContainerSamples() {
  return (
    <>
      <Sample title="کارت‌ها" className="grid items-start md:grid-cols-2">
        <Card>
          <CardHeader>
            <CardTitle>فاکتور ۱۲۸۶</CardTitle>
            <CardDescription>نگار احمدی · ۲۵ آذر ۱۴۰۴</CardDescription>
            <CardAction>
              <StatusPill tone="success" label="پرداخت شد" />
            </CardAction>
          </CardHeader>
          <CardContent>رنگ ریشه، براشینگ و ماسک مو</CardContent>
          <CardFooter>
            <Button size="sm" variant="neutral">
              چاپ فاکتور
            </Button>
          </CardFooter>
        </Card>
        <NextStepCard
          section="calendar"
          icon={<CalendarHeart />}
          title="وقت ترمیم رنگ نزدیک است"
          description="نگار معمولاً هر ۶ هفته می‌آید."
          actions={
            <Button size="sm" variant="section">
              نوبت پیشنهاد بده
            </Button>
          }
        />
      </Sample>
      <Sample title="ردیف‌های کارتی">
        <ItemGroup>
          {ITEMS.map(([variant, size]) => (
            <Item key={variant} role="listitem" variant={variant} size={size}>
              <ItemMedia variant="icon">
                <Gift />
              </ItemMedia>
              <ItemContent>
                <ItemTitle>هدیهٔ تولد</ItemTitle>
                <ItemDescription>تا پایان دی اعتبار دارد.</ItemDescription>
              </ItemContent>
              <ItemActions>
                <Button size="xs" variant="tonal">
                  تمدید
                </Button>
              </ItemActions>
            </Item>
          ))}
        </ItemGroup>
      </Sample>
      <Sample title="مسیر">
        <Breadcrumb>
          <BreadcrumbList>
            <BreadcrumbItem>
              <BreadcrumbLink href="#settings">تنظیمات</BreadcrumbLink>
            </BreadcrumbItem>
            <BreadcrumbSeparator />
            <BreadcrumbItem>
              <BreadcrumbEllipsis />
            </BreadcrumbItem>
            <BreadcrumbSeparator />
            <BreadcrumbItem>
              <BreadcrumbPage>ساعت کاری</BreadcrumbPage>
            </BreadcrumbItem>
          </BreadcrumbList>
        </Breadcrumb>
      </Sample>
      <Sample title="دکمه‌های پیوسته">
        <ButtonGroup>
          <Button variant="outline">روز</Button>
          <Button variant="outline">هفته</Button>
          <Button variant="outline">ماه</Button>
        </ButtonGroup>
        <ButtonGroup>
          <Button variant="neutral">ذخیره</Button>
          <ButtonGroupSeparator />
          <Button variant="neutral" size="icon" aria-label="بیشتر">
            <ChevronDown />
          </Button>
        </ButtonGroup>
        <ButtonGroup>
          <ButtonGroupText>کد</ButtonGroupText>
          <Input aria-label="کد تخفیف" />
          <Button variant="outline">اعمال</Button>
        </ButtonGroup>
        <ButtonGroup>
          <Button variant="outline">یادآوری</Button>
          <Select defaultValue="day">
            <SelectTrigger aria-label="زمان یادآوری">
              <SelectValue />
            </SelectTrigger>
            <SelectContent>
              <SelectItem value="day">یک روز قبل</SelectItem>
              <SelectItem value="hour">یک ساعت قبل</SelectItem>
            </SelectContent>
          </Select>
        </ButtonGroup>
        <ButtonGroup orientation="vertical">
          <Button variant="outline">زودتر</Button>
          <Button variant="outline">دیرتر</Button>
        </ButtonGroup>
      </Sample>
      <Sample title="جدول" className="block">
        <Card className="py-0">
          <Table>
            <TableCaption>فروش آذر، به تومان</TableCaption>
            <TableHeader>
              <TableRow>
                <TableHead>همکار</TableHead>
                <TableHead>نوبت</TableHead>
                <TableHead>فروش</TableHead>
              </TableRow>
            </TableHeader>
            <TableBody>
              {SALES.map((row) => (
                <TableRow key={row[0]}>
                  {row.map((cell) => (
                    <TableCell key={cell}>{cell}</TableCell>
                  ))}
                </TableRow>
              ))}
            </TableBody>
            <TableFooter>
              <TableRow>
                <TableCell>جمع</TableCell>
                <TableCell>۳۹</TableCell>
                <TableCell>۴۲٬۷۰۰٬۰۰۰</TableCell>
              </TableRow>
            </TableFooter>
          </Table>
        </Card>
      </Sample>
    </>
  )
}
