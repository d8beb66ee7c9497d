// The whole kit by name, with the survey pieces, for pages and the gallery. All others import a component's own file,
// or circles arise.
// The package.json beside it declares the kit free of side effects, so a page loads only the names it uses.

export {
  addDays,
  addWeeks,
  endOfDay,
  getDaysInMonth,
  getWeekEnd,
  getWeekStart,
  isSameDay,
  startOfDay,
} from '@/core/dates/days'
export {
  formatPersianDate,
  formatPersianDateTime,
  formatPersianDateWithContext,
  formatPersianDateWithWeekday,
  formatPersianTime,
  formatWeekRange,
  getPersianMonth,
  getPersianWeekday,
} from '@/core/dates/display'
export {
  addJalaliMonths,
  addJalaliYears,
  getEndOfJalaliMonth,
  getJalaliMonthDays,
  getStartOfJalaliMonth,
  isJalaliLeapYear,
  PERSIAN_MONTHS,
  PERSIAN_WEEKDAYS_LONG,
  PERSIAN_WEEKDAYS_SHORT,
  toGregorian,
  toJalali,
} from '@/core/dates/jalali'
export { isValidTimeRange, minutesToTime, timeToMinutes } from '@/core/dates/time-of-day'
export {
  addDaysToJalaliString,
  formatJalaliDate,
  formatJalaliDateTime,
  getFirstDayOfMonth,
  getLastDayOfMonth,
  parseJalaliDateTime,
  parseJalaliDateTimeToParts,
} from '@/core/dates/wire'
export { toEnglishDigits, toPersianDigits } from '@/core/digits'
export { createSurveyQuestion } from '@/features/surveys/builder/question-edits'
export { QUESTION_TYPE_DESCRIPTIONS, QUESTION_TYPE_LABELS } from '@/features/surveys/builder/question-type-labels'
export { SurveyBuilder } from '@/features/surveys/builder/survey-builder'
export { SurveyQuestionForm } from '@/features/surveys/builder/survey-question-form'
export {
  answerIsComplete,
  isVisible,
  OTHER_CHOICE,
  OTHER_PREFIX,
  otherFromMulti,
  requiredMissing,
} from '@/features/surveys/model/survey-answers'
export {
  CHOICE_ID_RE,
  newSurveyId,
  OVERALL_ID,
  overallQuestion,
  QUESTION_ID_RE,
  QUESTION_TYPES,
  ROW_ID_RE,
  SCORABLE_TYPES,
  SURVEY_LIMITS,
} from '@/features/surveys/model/survey-definition'
export { formatRatingFa, formatScoreX100Fa } from '@/features/surveys/model/survey-numbers'
export { scoreResponse } from '@/features/surveys/model/survey-score'
export { fillSurveyDefinition, fillSurveyText } from '@/features/surveys/model/survey-text'
export { validateDefinition, validateDefinitionDetailed } from '@/features/surveys/model/survey-validation'
export { ChoiceQuestion } from '@/features/surveys/questionnaire/choice-question'
export { QuestionField } from '@/features/surveys/questionnaire/question-field'
export { NpsInput, RatingInput, RatingMatrix } from '@/features/surveys/questionnaire/rating-inputs'
export { SurveyRenderer } from '@/features/surveys/questionnaire/survey-renderer'
export { RatingSummary } from '@/features/surveys/reviews/rating-summary'
export { ReviewItem } from '@/features/surveys/reviews/review-item'
export { Button, buttonVariants } from './actions/button'
export { Fab } from './actions/fab'
export { PagePlaceholderArt } from './art/page-placeholder-art'
export { SeededArt } from './art/seeded-art'
export { SEEDED_ART_HEIGHT, SEEDED_ART_WIDTH, seededArtPlan } from './art/seeded-art-plan'
export { seededRandom } from './art/seeded-random'
export { AppHeader } from './chrome/app-header'
export { DetailAction, DetailActions } from './chrome/detail-action'
export { HeaderIconButton } from './chrome/header-icon-button'
export { PageTitle } from './chrome/page-title'
export { ProfileHeader } from './chrome/profile-header'
export { DetailFooter, detailFooterClassName, StickyFooter, stickyFooterClassName } from './chrome/sticky-footer'
export { useScrolledAway } from './chrome/use-scrolled-away'
export { Accordion, AccordionContent, AccordionItem, AccordionTrigger } from './containers/accordion'
export {
  Breadcrumb,
  BreadcrumbEllipsis,
  BreadcrumbItem,
  BreadcrumbLink,
  BreadcrumbList,
  BreadcrumbPage,
  BreadcrumbSeparator,
} from './containers/breadcrumb'
export { ButtonGroup, ButtonGroupSeparator, ButtonGroupText, buttonGroupVariants } from './containers/button-group'
export { Card, CardAction, CardContent, CardDescription, CardFooter, CardHeader, CardTitle } from './containers/card'
export {
  Carousel,
  CarouselContent,
  CarouselItem,
  CarouselNext,
  CarouselPrevious,
  useCarousel,
} from './containers/carousel'
export {
  Item,
  ItemActions,
  ItemContent,
  ItemDescription,
  ItemFooter,
  ItemGroup,
  ItemHeader,
  ItemMedia,
  ItemSeparator,
  ItemTitle,
} from './containers/item'
export { NextStepCard } from './containers/next-step-card'
export { Separator } from './containers/separator'
export {
  Table,
  TableBody,
  TableCaption,
  TableCell,
  TableFooter,
  TableHead,
  TableHeader,
  TableRow,
} from './containers/table'
export { Tabs, TabsContent, TabsList, TabsTrigger, tabsListVariants } from './containers/tabs'
export { Calendar } from './dates/calendar'
export { CalendarDayButton } from './dates/calendar-day-button'
export { CalendarSelectDropdown } from './dates/calendar-select-dropdown'
export { DatePicker } from './dates/date-picker'
export { PersianCalendar } from './dates/persian-calendar'
export { TimePicker } from './dates/time-picker'
export { WeekStrip, type WeekStripDay } from './dates/week-strip'
export { Alert, AlertAction, AlertDescription, AlertTitle } from './feedback/alert'
export { Empty, EmptyContent, EmptyDescription, EmptyHeader, EmptyMedia, EmptyTitle } from './feedback/empty'
export { ErrorState } from './feedback/error-state'
export { Progress } from './feedback/progress'
export { PullToRefreshWrapper } from './feedback/pull-to-refresh-wrapper'
export { Skeleton } from './feedback/skeleton'
export { Spinner } from './feedback/spinner'
export { toast } from './feedback/toast'
export { Toaster } from './feedback/toaster'
export { Amount, amountVariants } from './format/amount'
export { CountBadge } from './format/count-badge'
export { formatJalaliDay, formatTime } from './format/day-and-time'
export { formatDuration, formatDurationCompact } from './format/duration'
export { initialsFa } from './format/initials'
export { numberToPersianWords } from './format/number-words'
export { formatNumberFa, formatToman, formatTomanShort } from './format/numbers'
export { ariaBoolean, ariaTrue } from './forms/aria'
export { Checkbox } from './forms/checkbox'
export { ChoiceGroup, ChoiceTile } from './forms/choice-group'
export {
  Combobox,
  ComboboxChip,
  ComboboxChips,
  ComboboxChipsInput,
  ComboboxCollection,
  ComboboxContent,
  ComboboxEmpty,
  ComboboxGroup,
  ComboboxInput,
  ComboboxItem,
  ComboboxLabel,
  ComboboxList,
  ComboboxSeparator,
  ComboboxTrigger,
  ComboboxValue,
  useComboboxAnchor,
} from './forms/combobox'
export {
  Field,
  FieldContent,
  FieldDescription,
  FieldError,
  FieldGroup,
  FieldLabel,
  FieldLegend,
  FieldSeparator,
  FieldSet,
  FieldTitle,
} from './forms/field'
export type { FieldChangeEvent } from './forms/field-change-event'
export { Input } from './forms/input'
export {
  InputGroup,
  InputGroupAddon,
  InputGroupButton,
  InputGroupInput,
  InputGroupText,
  InputGroupTextarea,
} from './forms/input-group'
export { InputOTP, InputOTPGroup, InputOTPSeparator, InputOTPSlot } from './forms/input-otp'
export { Label } from './forms/label'
export { LabelledField } from './forms/labelled-field'
export { NumericInput, NumericInputField } from './forms/numeric-input'
export { lowAmountSuggestion } from './forms/price-digits'
export { PriceInput, PriceInputField } from './forms/price-input'
export {
  Select,
  SelectContent,
  SelectGroup,
  SelectItem,
  SelectLabel,
  SelectScrollDownButton,
  SelectScrollUpButton,
  SelectSeparator,
  SelectTrigger,
  SelectValue,
} from './forms/select'
export { Switch } from './forms/switch'
export { Textarea } from './forms/textarea'
export { Toggle, toggleVariants } from './forms/toggle'
export { ToggleGroup, ToggleGroupItem } from './forms/toggle-group'
export { BREAKPOINTS, MEDIA, useBreakpoint, useMediaQuery, useMinBreakpoint } from './foundation/breakpoints'
export { cn } from './foundation/cn'
export { DirectionProvider, useDirection } from './foundation/direction-provider'
export { ThemeProvider, useColorScheme, useTheme } from './foundation/theme-provider'
export type { AppItem } from './lists/app-item-group'
export { ListAddRow } from './lists/list-add-row'
export { ListGroup } from './lists/list-group'
export { ListRow } from './lists/list-row'
export { SectionHeader } from './lists/section-header'
export { ServiceColorBar } from './lists/service-color-bar'
export { TimeBlock } from './lists/time-block'
export { Avatar, avatarVariants } from './marks/avatar'
export { Badge, badgeVariants } from './marks/badge'
export { ColorDot } from './marks/color-dot'
export { IconCircle } from './marks/icon-circle'
export type { SectionKey } from './marks/section-key'
export { StatusDot, statusDotVariants } from './marks/status-dot'
export { StatusPill } from './marks/status-pill'
export { appointmentStatusTone, type StatusTone, statusTone } from './marks/status-tone'
export {
  Command,
  CommandEmpty,
  CommandGroup,
  CommandInput,
  CommandItem,
  CommandList,
  CommandSeparator,
  CommandShortcut,
} from './overlays/command'
export { CommandDialog } from './overlays/command-dialog'
export { ConfirmSheet } from './overlays/confirm-sheet'
export {
  Dialog,
  DialogClose,
  DialogContent,
  DialogDescription,
  DialogFooter,
  DialogHeader,
  DialogOverlay,
  DialogPortal,
  DialogTitle,
  DialogTrigger,
} from './overlays/dialog'
export {
  Drawer,
  DrawerClose,
  DrawerContent,
  DrawerDescription,
  DrawerFooter,
  DrawerHeader,
  DrawerNestedRoot,
  DrawerOverlay,
  DrawerPortal,
  DrawerTitle,
  DrawerTrigger,
} from './overlays/drawer'
export {
  DropdownMenu,
  DropdownMenuCheckboxItem,
  DropdownMenuContent,
  DropdownMenuGroup,
  DropdownMenuItem,
  DropdownMenuLabel,
  DropdownMenuPortal,
  DropdownMenuRadioGroup,
  DropdownMenuRadioItem,
  DropdownMenuSeparator,
  DropdownMenuShortcut,
  DropdownMenuSub,
  DropdownMenuSubContent,
  DropdownMenuSubTrigger,
  DropdownMenuTrigger,
} from './overlays/dropdown-menu'
export {
  Popover,
  PopoverAnchor,
  PopoverContent,
  PopoverDescription,
  PopoverHeader,
  PopoverTitle,
  PopoverTrigger,
} from './overlays/popover'
export {
  ResponsiveDialog,
  ResponsiveDialogBody,
  ResponsiveDialogClose,
  ResponsiveDialogContent,
  ResponsiveDialogDescription,
  ResponsiveDialogFooter,
  ResponsiveDialogHeader,
  ResponsiveDialogStep,
  ResponsiveDialogTitle,
  ResponsiveDialogTrigger,
  ResponsiveNestedDialog,
  type SheetStepHost,
  useSheetHost,
} from './overlays/responsive-dialog'
export {
  Sheet,
  SheetClose,
  SheetContent,
  SheetDescription,
  SheetFooter,
  SheetHeader,
  SheetTitle,
  SheetTrigger,
} from './overlays/sheet'
export { UnsavedChangesSheet } from './overlays/unsaved-changes-sheet'
export { useDrawerBackHandler } from './overlays/use-drawer-back-handler'
export { useUnsavedChanges } from './overlays/use-unsaved-changes'
export { AppointmentCard } from './services/appointment-card'
export { AppointmentRow } from './services/appointment-row'
export { ServiceCard } from './services/service-card'
export { ServiceDot } from './services/service-dot'
export { ServiceTag } from './services/service-tag'
export { ServiceTile } from './services/service-tile'
export { SuggestionRow, SuggestionRowSkeleton } from './services/suggestion-row'
export { DoneState } from './setup/done-state'
export { FeatureIntro } from './setup/feature-intro'
export { OptionalDivider } from './setup/optional-divider'
export { SendNote } from './setup/send-note'
export { SetupStep } from './setup/setup-step'
export { StepProgress } from './setup/step-progress'
export { ChartContainer } from './stats/chart-container'
export { ChartTooltipPanel } from './stats/chart-tooltip-panel'
export { InsightCard } from './stats/insight-card'
export { SetupChecklist, SetupChecklistItem } from './stats/setup-checklist'
export { StatRow } from './stats/stat-row'
export { StatTile } from './stats/stat-tile'
export { useChart } from './stats/use-chart'
