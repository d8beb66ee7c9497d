import { Sentence } from './install/sentence'
import type { InstallDevice } from './install-device'

const IOS_PATH_COPY = {
  behindMenu: 'دکمهٔ ⋯ پایین صفحه ← «Share»',
  shareButton: 'دکمهٔ اشتراک‌گذاری ⎋',
  rest: '← «Add to Home Screen» ← «Add»',
}

/** The way to the home screen of an iPhone, in one line. */
export function IosInstallSteps({ browser, className }: { browser: InstallDevice['iosBrowser']; className?: string }) {
  const start = browser === 'safari-26' ? IOS_PATH_COPY.behindMenu : IOS_PATH_COPY.shareButton
  return (
    <p className={className}>
      <Sentence text={`${start} ${IOS_PATH_COPY.rest}`} />
    </p>
  )
}
