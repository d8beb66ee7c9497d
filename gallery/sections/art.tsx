/*
 * Shows the brand marks and the generated pictures: each recipe, the palettes with two seeds each,
 * shapes over a card's own background, and the animated placeholders. Seeds are fixed values, so
 * the samples ask for the same pictures on each visit.
 */
import { PagePlaceholderArt } from '@/kit/art/page-placeholder-art'
import { SeededArt } from '@/kit/art/seeded-art'
import { Logo } from '@/kit/brand/logo'
import { LogomarkBadge } from '@/kit/brand/logomark-badge'
import { SplashLogo } from '@/kit/brand/splash-logo'
import { Sample } from '../sample'

/**
 * The star variants style the direct children, so each picture gets the 2:1 shape without a class
 * of its own. Height must be automatic for the ratio to decide it.
 */
const PICTURES_CLASS = 'grid grid-cols-2 md:grid-cols-4 *:aspect-2/1 *:h-auto *:rounded-xl'

/**
 * Four palettes with seeds 1 and 2 make eight pictures, and the key joins both parts, as in
 * "learn1", because a seed alone repeats. Placeholders sit in a relative box that clips them, and
 * that box is the grid child that receives the shape.
 */
export default function ArtSamples() {
  return (
    <>
      <Sample title="نشان‌ها" className="gap-8">
        <Logo type="full" className="h-38.5" />
        <Logo type="logotype" className="h-12" />
        <Logo type="logomark" className="size-12" />
        <LogomarkBadge />
        <LogomarkBadge className="rounded-full" />
        <Logo type="logomark" variant="dark" className="size-12 rounded-lg bg-white p-2" />
        <div className="w-72 rounded-card bg-calendar-deep">
          <SplashLogo />
        </div>
      </Sample>
      <Sample title="چهار طرح" className={PICTURES_CLASS}>
        {(['orbit', 'arcs', 'waves', 'moons'] as const).map((recipe) => (
          <SeededArt key={recipe} seed={recipe} palette="release" recipe={recipe} />
        ))}
      </Sample>
      <Sample title="رنگ‌ها" className={PICTURES_CLASS}>
        {(['learn', 'blog', 'wallet', 'plan'] as const).flatMap((palette) =>
          [1, 2].map((seed) => <SeededArt key={`${palette}${seed}`} seed={seed} palette={palette} />),
        )}
      </Sample>
      <Sample title="روی زمینهٔ کارت" className={PICTURES_CLASS}>
        <SeededArt
          seed="w1"
          palette="wallet"
          recipe="orbit"
          shapesOnly
          className="bg-linear-135 from-money-deep to-money-deep-2"
        />
        <SeededArt
          seed="w1"
          palette="plan"
          recipe="waves"
          shapesOnly
          className="bg-linear-135 from-page-deep to-page-deep-2"
        />
      </Sample>
      <Sample title="جای خالی عکس" className={PICTURES_CLASS}>
        {['soft', 'lines', 'stripes', 'tiles', 'girih', 'mist'].map((look) => (
          <div key={look} className="relative overflow-hidden">
            <PagePlaceholderArt look={look} animated />
          </div>
        ))}
      </Sample>
    </>
  )
}
