/*
 * Holds the instructions for exporting contacts from an iPhone, a Samsung and other Android phones
 * as plain data. Each entry pairs a clip with its written steps and a hint about where the file is
 * saved. The array order is the order of the tabs in ContactsExportGuide.
 */
import type { PhoneKind } from './phone-kind'

export interface ExportGuide {
  /**
   * Serves as the tab's key and value, so two guides must not share a kind.
   */
  kind: PhoneKind
  label: string
  /**
   * All but the label is spread onto the video element, so a key added here ends up there as well.
   * Width and height give the browser the clip's proportions before it has loaded.
   */
  clip: { src: string; poster: string; width: number; height: number; label: string }
  steps: string[]
  fileHint: string
  note?: string
}

/**
 * Clip and poster share one file name, which need not equal the kind: the android guide uses
 * 'google', giving google.mp4 and google.jpg.
 */
const filesOf = (name: string) => ({
  src: `/guides/contacts-export/${name}.mp4`,
  poster: `/guides/contacts-export/${name}.jpg`,
})

/**
 * The import page starts on the 'iphone' kind, so that entry has to exist.
 */
export const CONTACTS_EXPORT_GUIDES: ExportGuide[] = [
  {
    kind: 'iphone',
    label: 'آیفون',
    clip: { ...filesOf('iphone'), width: 540, height: 1170, label: 'کلیپ بی‌صدای خروجی گرفتن از مخاطبین در آیفون' },
    steps: [
      'اپ Contacts را باز کنید و بالای صفحه «Lists» را بزنید.',
      'انگشتتان را روی «All Contacts» نگه دارید و «Export» را بزنید. اگر این نام را ندارید، «All iCloud» یا «All iPhone» همان است.',
      'در صفحهٔ بعد «Done» را بزنید.',
      '«Save to Files» را بزنید و با «Save» فایل را ذخیره کنید.',
    ],
    fileHint: 'فایل در اپ Files، بخش «On My iPhone» یا «iCloud Drive» ذخیره می‌شود.',
  },
  {
    kind: 'samsung',
    label: 'سامسونگ',
    clip: {
      ...filesOf('samsung'),
      width: 540,
      height: 1200,
      label: 'کلیپ بی‌صدای خروجی گرفتن از مخاطبین در گوشی سامسونگ',
    },
    steps: [
      'اپ Contacts (مخاطبین) را باز کنید و منوی سه‌خط بالای صفحه را بزنید.',
      '«Manage contacts» (مدیریت مخاطبین) را بزنید.',
      '«Import or export contacts» و بعد «Export» را بزنید. در نسخه‌های تازه‌تر نامش «Export contacts» است.',
      '«Internal storage» (حافظهٔ داخلی) را انتخاب کنید و «Export» را بزنید.',
    ],
    fileHint: 'فایل با نام Contacts.vcf در حافظهٔ داخلی گوشی ذخیره می‌شود.',
  },
  {
    kind: 'android',
    label: 'سایر اندرویدها',
    clip: {
      ...filesOf('google'),
      width: 540,
      height: 1200,
      label: 'کلیپ بی‌صدای خروجی گرفتن از مخاطبین در گوشی اندرویدی',
    },
    steps: [
      'اپ Contacts (مخاطبین) را باز کنید و پایین صفحه «Organize» را بزنید. در نسخه‌های قدیمی‌تر نامش «Fix & manage» است.',
      'صفحه را پایین ببرید و «Export to file» را بزنید.',
      'حسابی را که مخاطبین در آن است تیک بزنید و «Export» را بزنید.',
      'در صفحهٔ بعد «Save» را بزنید.',
    ],
    fileHint: 'فایل با نام contacts.vcf در پوشهٔ Downloads ذخیره می‌شود.',
    note: 'اگر اپ مخاطبین گوشی‌تان «Organize» ندارد، این گزینه در تنظیمات همان اپ با نام «Export» یا «Import/Export contacts» است.',
  },
]
