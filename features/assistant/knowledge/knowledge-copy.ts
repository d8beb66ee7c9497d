/*
 * Holds the Persian wording of the knowledge base, apart from the components that draw it. The
 * form takes its labels, errors and toasts from here, the list its empty states, status marks and
 * delete dialog, and the page its heading. The entries are plain strings except where a document's
 * title is woven in.
 */
import type { KnowledgeDocument } from '../model/records'

/**
 * `deleteQuestion` begins with a space because the list sets it directly after the quoted title;
 * `deleteUntitled` is a whole sentence for a document without one.
 */
export const KNOWLEDGE_COPY = {
  title: 'دانش مجموعه',
  description: 'متن‌هایی که راهنما هنگام جواب دادن به آنها رجوع می‌کند.',
  titleLabel: 'عنوان',
  bodyLabel: 'متن',
  bodyPlaceholder: 'متن را بنویسید…',
  titleMissing: 'عنوان را بنویسید.',
  bodyMissing: 'متن را بنویسید.',
  save: 'ذخیره دانش',
  saved: 'دانش ذخیره شد',
  saveFailed: 'دانش ذخیره نشد. دوباره امتحان کنید.',
  loadFailed: 'متن‌های مجموعه خوانده نشد',
  emptyTitle: 'دانشی ثبت نشده',
  emptyForManagers: 'اولین متن مجموعه را ذخیره کنید.',
  emptyForOthers: 'مالک مجموعه هنوز متنی اضافه نکرده است.',
  notLearned: 'راهنما نتوانست این متن را یاد بگیرد. دوباره ذخیره کنید.',
  // Labels the icon-only delete button, so that a screen reader can tell one row's button from the
  // next.
  deleteNamed: (title: string) => `حذف ${title}`,
  deleteQuestion: ' حذف شود؟',
  deleteUntitled: 'این متن حذف شود؟',
  deleteDescription: 'راهنما دیگر هنگام جواب دادن به این متن رجوع نمی‌کند.',
  deleteConfirm: 'حذف دانش',
  deleted: 'دانش حذف شد',
}

/**
 * Passed to `useFormPage` as its `leaveCopy`, for text that was typed but not saved.
 */
export const KNOWLEDGE_LEAVE_COPY = {
  title: 'تغییرات ذخیره‌نشده کنار گذاشته شود؟',
  description: 'متنی که نوشته‌اید ذخیره نشده و با رفتن از این صفحه پاک می‌شود.',
  confirmLabel: 'کنار گذاشتن تغییرات',
}

/**
 * The list spreads an entry straight into `StatusDot`, so the keys must be that component's props.
 * `satisfies` makes a status without a mark a compile error, while `as const` keeps each tone a
 * literal type.
 */
export const KNOWLEDGE_STATUS_MARKS = {
  pending: { tone: 'warning', label: 'راهنما در حال خواندن است…' },
  ready: { tone: 'success', label: 'راهنما آن را می‌داند' },
  failed: { tone: 'danger', label: 'یاد گرفته نشد' },
} as const satisfies Record<KnowledgeDocument['status'], object>
