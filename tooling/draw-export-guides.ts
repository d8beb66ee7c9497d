// Draws the clips and posters of the contacts export guide into public/: `npx tsx tooling/draw-export-guides.ts`.
// Run by hand when a phone's menus change; it needs ffmpeg. The screens are sketches that keep only the words to tap.
import { execFileSync } from 'node:child_process'
import { mkdirSync, readFileSync } from 'node:fs'
import { chromium, type Page } from 'playwright-core'
import { CONTACTS_EXPORT_GUIDES } from '@/features/customers/import/contacts-export-guides'
import type { PhoneKind } from '@/features/customers/import/phone-kind'
import { chromiumOptions } from './chromium'

/** "*" marks the word to tap; an empty row is a grey line that stands for anything else. */
interface Screen {
  title: string
  bar?: [start: string, end: string]
  rows?: string[]
  /** Rises over the dimmed screen. */
  menu?: string[]
  bottom?: string[]
}

/**
 * Makes rows without words, which the page draws as grey lines.
 */
const others = (count: number) => Array<string>(count).fill('')
const people = others(8)

/**
 * Each list is one clip in playing order, a screen for each step. The first screen also gives the
 * poster. A step that only opens a menu or ticks a row repeats its screen with that one change.
 */
const SCREENS: Record<PhoneKind, Screen[]> = {
  iphone: [
    { title: 'Contacts', bar: ['*‹ Lists', '+'], rows: people },
    { title: 'Lists', bar: ['Edit', 'Add List'], rows: ['*All Contacts', ...others(2)] },
    { title: 'Lists', bar: ['Edit', 'Add List'], rows: ['All Contacts', ...others(2)], menu: ['', '', '*Export'] },
    { title: 'Export', bar: ['Cancel', '*Done'], rows: ['✓ Name', '✓ Phone Numbers', ...others(4)] },
    { title: 'Lists', rows: ['All Contacts', ...others(2)], menu: ['', '*Save to Files', ''] },
    { title: 'On My iPhone', bar: ['‹ Browse', '*Save'], rows: ['All Contacts.vcf', ...others(2)] },
  ],
  samsung: [
    { title: 'Contacts', bar: ['*☰', '+'], rows: people },
    { title: 'Contacts', bar: ['☰', '+'], rows: people, menu: ['All contacts', '', '*Manage contacts', ''] },
    { title: 'Manage contacts', bar: ['‹', ''], rows: ['', '*Import or export contacts', ...others(3)] },
    { title: 'Import or export', bar: ['‹', ''], rows: ['Import', '*Export'] },
    { title: 'Export contacts', bar: ['‹', ''], rows: ['*Internal storage', ''], bottom: ['Export'] },
    { title: 'Export contacts', bar: ['‹', ''], rows: ['✓ Internal storage', ''], bottom: ['*Export'] },
  ],
  android: [
    { title: 'Contacts', rows: people, bottom: ['Contacts', '*Organize'] },
    {
      title: 'Organize',
      rows: [...others(5), 'Import from file', '*Export to file'],
      bottom: ['Contacts', 'Organize'],
    },
    { title: 'Export contacts', rows: ['*name@example.com', ''], bottom: ['Cancel', 'Export'] },
    { title: 'Export contacts', rows: ['✓ name@example.com', ''], bottom: ['Cancel', '*Export'] },
    { title: 'Downloads', bar: ['‹', ''], rows: others(3), bottom: ['contacts.vcf', '*Save'] },
  ],
}

const FRAMES_A_SECOND = 20
/**
 * 44 frames at 20 a second keep each screen up for 2.2 seconds.
 */
const FRAMES_A_SCREEN = 44
/**
 * The last 12 of those 44 frames, 0.6 seconds, show the spreading ring.
 */
const FRAMES_OF_THE_TAP = 12

/**
 * The font is embedded as base64, so a page set from a string has no file to fetch. --tap runs
 * from 0 to 1: the outer ring grows from 4 to 34 pixels while its opacity falls from .5 to 0.
 */
const STYLE = `
  @font-face { font-family: Guide; font-weight: 100 900;
    src: url(data:font/woff2;base64,${readFileSync('public/fonts/vazirmatn-rd.woff2').toString('base64')}) }
  * { box-sizing: border-box; margin: 0 }
  body { height: 100vh; overflow: hidden; padding: 56px 28px; background: #f4f7f9; color: #082938; font: 500 34px/1.5 Guide }
  header, footer { display: flex; align-items: center; justify-content: space-between; height: 80px; color: #0b64a6 }
  footer { position: fixed; inset: auto 0 0; height: 200px; padding-bottom: 70px; justify-content: space-evenly;
    background: white; border-top: 2px solid #dde3e7 }
  h1 { margin: 12px 16px 24px; font-size: 52px; font-weight: 800 }
  ul { padding: 6px 12px; border-radius: 32px; background: white }
  li { display: flex; align-items: center; height: 94px }
  li + li { border-top: 2px solid #e8eef1 }
  span { padding: 8px 16px; border-radius: 20px; white-space: nowrap }
  i { width: 58%; height: 22px; margin-left: 16px; border-radius: 11px; background: #e8eef1 }
  li:nth-child(2n) i { width: 42% }
  aside { position: fixed; inset: 0; display: grid; align-content: center; padding: 240px 48px 0; background: #08293866 }
  .tap { background: #feece1; color: #9c3d0f; font-weight: 700;
    box-shadow: 0 0 0 4px #cc4c00, 0 0 0 calc(4px + var(--tap) * 30px) rgb(204 76 0 / calc(.5 - var(--tap) * .5)) }`

/**
 * Texts go into the markup unescaped, so a title or row must not hold characters that HTML reads
 * as its own. An empty string in the bar still makes a span, which keeps the other word at its own
 * edge.
 */
function htmlOf({ title, bar = ['', ''], rows = [], menu, bottom }: Screen) {
  // '*Export' becomes a marked span that reads Export; only the first star is removed.
  const word = (text: string) => `<span${text.startsWith('*') ? ' class="tap"' : ''}>${text.replace('*', '')}</span>`
  const list = (texts: string[]) => `<ul>${texts.map((text) => `<li>${text ? word(text) : '<i></i>'}`).join('')}</ul>`
  return `<style>${STYLE}</style><header>${bar.map(word).join('')}</header><h1>${title}</h1>${list(rows)}
    ${bottom ? `<footer>${bottom.map(word).join('')}</footer>` : ''}${menu ? `<aside>${list(menu)}</aside>` : ''}`
}

/** The screen rests, and a ring spreads from the word just before the next one comes. */
async function framesOf(page: Page, screen: Screen) {
  await page.setContent(htmlOf(screen))
  // Waits for the embedded font, since a picture taken earlier could show the words in a fallback
  // font.
  await page.evaluate('document.fonts.ready')
  const frames: Buffer[] = []
  // Takes 13 pictures, from 0 to 12. The first, with the ring at rest, is repeated 44 - 12 = 32
  // times and the others are used once, which makes 44 frames.
  for (let frame = 0; frame <= FRAMES_OF_THE_TAP; frame++) {
    await page.evaluate(`document.body.style.setProperty('--tap', ${frame / FRAMES_OF_THE_TAP})`)
    const picture = await page.screenshot()
    frames.push(...Array(frame === 0 ? FRAMES_A_SCREEN - FRAMES_OF_THE_TAP : 1).fill(picture))
  }
  return frames
}

/**
 * Pipes the joined pictures to ffmpeg's standard input and overwrites an existing file. The
 * command is split at each space, so neither the options nor the file name may contain one. A
 * failing ffmpeg makes execFileSync throw, which ends the run.
 */
function encode(frames: Buffer[], options: string, file: string) {
  const command = `-y -v error -f image2pipe -framerate ${FRAMES_A_SECOND} -i - ${options} ${file}`
  execFileSync('ffmpeg', command.split(' '), { input: Buffer.concat(frames) })
}

mkdirSync('public/guides/contacts-export', { recursive: true })
const browser = await chromium.launch(chromiumOptions())
for (const { kind, clip } of CONTACTS_EXPORT_GUIDES) {
  // The viewport gives the clip its size in pixels; yuv420p with libx264 needs both sides to be
  // even.
  const page = await browser.newPage({ viewport: { width: clip.width, height: clip.height } })
  const frames: Buffer[] = []
  // The six iPhone screens give 6 × 44 = 264 frames, a clip of 13.2 seconds.
  for (const screen of SCREENS[kind]) frames.push(...(await framesOf(page, screen)))
  encode(frames, '-c:v libx264 -profile:v main -pix_fmt yuv420p -crf 28 -movflags +faststart', `public${clip.src}`)
  // The poster is the clip's own first frame, so nothing jumps when playing starts.
  encode(frames.slice(0, 1), '-q:v 5', `public${clip.poster}`)
}
await browser.close()
