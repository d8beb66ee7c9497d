/*
 * Renders the theme switch, the text styles and the service colours. The theme is read from and
 * written to useTheme, so a click here goes through the provider and not through local state.
 */
import { Button } from '@/kit/actions/button'
import { useTheme } from '@/kit/foundation/theme-provider'
import { ColorDot } from '@/kit/marks/color-dot'
import { Sample } from '../sample'

/**
 * "as const" keeps the choices as literal types, which lets setTheme take them without a cast.
 */
const THEMES = [
  ['light', 'روشن'],
  ['dark', 'تیره'],
  ['system', 'مطابق دستگاه'],
] as const
/**
 * Order matters: the name at index 0 is paired with --color-svc-1 and the twelfth with
 * --color-svc-12. Splitting on spaces means a name cannot contain one; the compound name is joined
 * by a zero-width non-joiner and stays whole.
 */
const SERVICE_COLORS = 'گلی زرشکی آجری خردلی زیتونی سبز فیروزه‌ای نفتی لاجوردی بنفش یاسی بادمجانی'.split(' ')

export default function FoundationSamples() {
  const { theme, setTheme } = useTheme()
  return (
    <>
      <Sample title="پوسته">
        {THEMES.map(([choice, label]) => (
          <Button
            key={choice}
            variant={theme === choice ? 'default' : 'outline'}
            aria-pressed={theme === choice}
            onClick={() => setTheme(choice)}
          >
            {label}
          </Button>
        ))}
      </Sample>
      <Sample title="حروف" className="flex-col items-start gap-0">
        <p className="text-display">نوبت‌های امروز ۱۲:۳۰</p>
        <p className="text-title-1">آذر ۱۴۰۴، هفتهٔ چهارم</p>
        <p className="text-name">نگار احمدی</p>
        <p className="text-title-2">پاکسازی پوست، رنگ و مش</p>
        <p className="text-headline">مهسا رضایی، ساعت ۱۴:۱۵</p>
        <p className="text-body">بیعانه‌اش پرداخت شده و برای کوتاهی می‌آید.</p>
        <p className="text-body-sm text-ink-2">آخرین مراجعه: ۱۴ آذر، ژلیش و طراحی ناخن</p>
        <p className="text-caption text-ink-2">۴۵ دقیقه · ۲٬۴۵۰٬۰۰۰ تومان</p>
        <p className="text-ink-3 text-micro">سه‌شنبه</p>
      </Sample>
      <Sample title="رنگ خدمت‌ها" className="gap-x-5">
        {SERVICE_COLORS.map((name, index) => (
          <span key={name} className="flex items-center gap-2 text-caption">
            <ColorDot color={`var(--color-svc-${index + 1})`} />
            {name}
          </span>
        ))}
      </Sample>
    </>
  )
}
