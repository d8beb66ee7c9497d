/*
 * Starts the gallery, a page that shows every component sample, or a single one when the address
 * has a section parameter. Sections are found by their place in the folder and loaded lazily, then
 * rendered inside the theme and direction providers.
 */
import '@/kit/theme.css'
import { type ComponentType, lazy, StrictMode, Suspense } from 'react'
import { createRoot } from 'react-dom/client'
import { Link, useQuery } from '@/core/router'
import { ignoreSecondPresses } from '@/core/second-press'
import { Toaster } from '@/kit/feedback/toaster'
import { DirectionProvider } from '@/kit/foundation/direction-provider'
import { followTextSize } from '@/kit/foundation/follow-text-size'
import { ThemeProvider } from '@/kit/foundation/theme-provider'

/**
 * A new file in the folder appears without being registered, but needs a default export. Its name
 * comes from the path: "./sections/art.tsx" becomes "art".
 */
const sections = Object.entries(import.meta.glob<{ default: ComponentType }>('./sections/*.tsx')).map(
  ([file, load]) => ({ name: file.slice('./sections/'.length, -'.tsx'.length), Section: lazy(load) }),
)

function Gallery() {
  // Filtering happens before rendering, so the code of sections that were not chosen is not
  // loaded.
  const chosen = useQuery().get('section')
  return (
    <main className="mx-auto flex max-w-app flex-col gap-10 p-4 md:p-10">
      <h1 className="text-title-1">
        <Link href="/gallery/">نمونهٔ اجزا</Link>
      </h1>
      <Suspense>
        {sections
          .filter(({ name }) => !chosen || name === chosen)
          .map(({ name, Section }) => (
            <section key={name} data-gallery-section={name} className="flex flex-col gap-6">
              <h2 className="text-caption text-ink-3">
                <Link href={`/gallery/?section=${name}`}>{name}</Link>
              </h2>
              <Section />
            </section>
          ))}
      </Suspense>
    </main>
  )
}

// Both run once at start-up, outside React, so StrictMode's repeated effects do not touch them.
ignoreSecondPresses()
followTextSize()

createRoot(document.getElementById('root') as HTMLElement).render(
  <StrictMode>
    <ThemeProvider>
      <DirectionProvider>
        <Gallery />
        <Toaster />
      </DirectionProvider>
    </ThemeProvider>
  </StrictMode>,
)
