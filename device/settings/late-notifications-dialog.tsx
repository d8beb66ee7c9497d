/*
 * Shows a dialog with two steps against late notifications: lifting the battery restriction, then
 * opening the settings screen that matters for this phone's maker. The battery step becomes a done
 * mark once the phone reports the exemption. The maker's step only opens a screen and brings back
 * no result, so it stays in the list whatever the user did there.
 */
import { BatteryCharging, BellRing, CircleCheck, type LucideIcon, Power } from 'lucide-react'
import { getAppInfo } from '@/core/app-info'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogDescription,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import { type SettingsTarget, VorlaApp } from '../native-plugins'
import { openPhoneSettings } from './open-phone-settings'
import { usePhoneValue } from './use-phone-value'

const LATE_COPY = {
  title: 'اعلان‌های دیررس',
  description: 'این دو کار را یک بار انجام دهید.',
  batteryDone: 'بهینه‌سازی باتری برای ورلا خاموش است.',
  batteryHelp: 'برای اعلان به‌موقع',
  forMaker: (name: string) => `مخصوص ${name}`,
}

/**
 * The keys are passed on unchanged as settings targets, and satisfies rejects one that the
 * plugin's type does not know. It is Partial because a target need not be a step of this dialog.
 */
const STEPS = {
  battery_request: { icon: BatteryCharging, title: 'خاموش کردن بهینه‌سازی باتری' },
  autostart: { icon: Power, title: 'باز کردن شروع خودکار' },
  notifications: { icon: BellRing, title: 'باز کردن تنظیمات اعلان ورلا' },
} satisfies Partial<Record<SettingsTarget, { icon: LucideIcon; title: string }>>

/** Each maker holds back an app's notifications in its own way. The first match counts. */
const MAKERS = [
  { pattern: /xiaomi|redmi|poco/i, name: 'شیائومی، ردمی و پوکو', step: 'autostart' },
  { pattern: /samsung/i, name: 'سامسونگ', step: 'notifications' },
  { pattern: /huawei|honor/i, name: 'هواوی و آنر', step: 'autostart' },
  { pattern: /oppo|realme|oneplus/i, name: 'اوپو، ریلمی و وان‌پلاس', step: 'autostart' },
  { pattern: /vivo/i, name: 'ویوو', step: 'autostart' },
] as const
/**
 * For a maker without a pattern, and for a phone whose maker is not known. The name fills the same
 * sentence as the others, so it has to read well after "for".
 */
const OTHER_MAKER = { name: 'گوشی شما', step: 'notifications' } as const

const readBatteryExemption = async () => (await VorlaApp.getBatteryOptimization()).ignoring

/**
 * The step's key does two jobs: it finds the icon and title, and it names the screen to open.
 */
function StepRow({ step, description }: { step: keyof typeof STEPS; description: string }) {
  const { icon: Icon, title } = STEPS[step]
  return (
    <ListRow
      chevron
      leading={<Icon />}
      title={title}
      description={description}
      onClick={() => openPhoneSettings(step)}
    />
  )
}

function Steps() {
  // Until the phone has answered, the value is not true and the battery step is shown, not the
  // done mark.
  const [isExempt] = usePhoneValue(readBatteryExemption)
  // The patterns ignore case and match anywhere in the manufacturer's name. A missing name becomes
  // an empty text, which none of them matches, so the general notifications step is used.
  const maker = MAKERS.find(({ pattern }) => pattern.test(getAppInfo()?.manufacturer ?? '')) ?? OTHER_MAKER
  return (
    <ListGroup>
      {isExempt ? (
        <ListRow leading={<CircleCheck className="text-success" />} title={LATE_COPY.batteryDone} />
      ) : (
        <StepRow step="battery_request" description={LATE_COPY.batteryHelp} />
      )}
      <StepRow step={maker.step} description={LATE_COPY.forMaker(maker.name)} />
    </ListGroup>
  )
}

/**
 * Keeps no open state of its own; the caller holds it and hears of changes through onOpenChange.
 */
export function LateNotificationsDialog(props: { open: boolean; onOpenChange: (open: boolean) => void }) {
  return (
    <ResponsiveDialog {...props}>
      <ResponsiveDialogContent>
        <ResponsiveDialogHeader>
          <ResponsiveDialogTitle>{LATE_COPY.title}</ResponsiveDialogTitle>
          <ResponsiveDialogDescription>{LATE_COPY.description}</ResponsiveDialogDescription>
        </ResponsiveDialogHeader>
        <Steps />
      </ResponsiveDialogContent>
    </ResponsiveDialog>
  )
}
