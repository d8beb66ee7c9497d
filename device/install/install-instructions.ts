/*
 * Holds the texts for installing by hand and picks those that fit a device, the first matching
 * check winning. The texts are partly syntax: `Sentence` turns signs such as ⎋ and ⋯ into icons
 * and sets labels in «…» left to right, so changing these marks changes the drawing.
 */
import { SITE_ORIGIN } from '@/core/build-flags'
import { IN_APP_COPY, inAppBlockedLine } from '../in-app-browser'
import { canAddToDock, type InstallDevice } from '../install-device'

/**
 * `Sentence` recognises a label only if it consists of Latin letters and spaces; one with a digit
 * or hyphen would be drawn as ordinary text.
 */
const HOME_SCREEN_STEP = '«Add to Home Screen» را بزنید. اگر در فهرست نبود، کمی پایین بروید یا «View More» را بزنید.'
const ADD_STEP = '«Add» را بزنید.'

const INSTRUCTION_COPY = {
  dock: [
    'در نوار منوی بالای صفحه «File» را بزنید (یا دکمهٔ اشتراک‌گذاری ⎋ کنار نوار آدرس).',
    '«Add to Dock» را بزنید.',
    '«Add» را بزنید. ورلا در Dock و Launchpad می‌آید و در پنجرهٔ خودش باز می‌شود.',
  ],
  homeScreen: {
    'safari-26': [
      'پایین صفحه، کنار نوار آدرس، دکمهٔ ⋯ را بزنید و بعد «Share».',
      HOME_SCREEN_STEP,
      '«Open as Web App» روشن باشد؛ بعد «Add» را بزنید.',
    ],
    safari: ['دکمهٔ اشتراک‌گذاری ⎋ را بزنید (در آیفون پایین صفحه، در آیپد بالای صفحه).', HOME_SCREEN_STEP, ADD_STEP],
    other: [
      'دکمهٔ اشتراک‌گذاری مرورگر را بزنید (در Chrome کنار نوار آدرس؛ در Firefox و Edge داخل منو).',
      HOME_SCREEN_STEP,
      ADD_STEP,
    ],
  },
  openInSafari: 'این صفحه را در Safari باز کنید و از آنجا ورلا را به صفحهٔ اصلی اضافه کنید.',
  android: 'از منوی مرورگر ⋮ گزینهٔ «نصب برنامه» یا «افزودن به صفحهٔ اصلی» را بزنید.',
  cannotInstall: (appPage: string) =>
    `این مرورگر نصب نمی‌کند. ورلا را در Chrome یا Edge باز کنید یا اپ را از ${appPage} بگیرید.`,
  addressBar: 'آیکن نصب در نوار آدرس را بزنید یا از منوی مرورگر «نصب Vorla Kesh» را انتخاب کنید.',
}

/** What to do by hand on this device: steps to be numbered, or plain sentences. */
export function installInstructionsOf(device: InstallDevice): { steps: string[] } | { sentences: string[] } {
  if (device.inApp) return { sentences: [inAppBlockedLine(device.inApp), IN_APP_COPY.manual] }
  if (canAddToDock(device)) return { steps: INSTRUCTION_COPY.dock }
  // The value of `iosBrowser` is itself the key into `homeScreen`, so a new browser kind needs an
  // entry there.
  if (device.iosBrowser) return { steps: INSTRUCTION_COPY.homeScreen[device.iosBrowser] }
  // Reached when `iosBrowser` is null, as for Chrome on iOS 16.3, which cannot add to the home
  // screen.
  if (device.ios) return { sentences: [INSTRUCTION_COPY.openInSafari] }
  if (device.android) return { sentences: [INSTRUCTION_COPY.android] }
  // Safari gets here only when it is too old for the Dock. Chromium and unrecognised browsers fall
  // through to the address bar hint.
  if (device.desktopBrowser === 'firefox' || device.desktopBrowser === 'safari') {
    return { sentences: [INSTRUCTION_COPY.cannotInstall(`${new URL(SITE_ORIGIN).host}/app`)] }
  }
  return { sentences: [INSTRUCTION_COPY.addressBar] }
}
