// What a message carries besides its text, and the readers that drop whatever is malformed.
import { readCount, readFields } from '@/core/api/read-answer'
import { parseSupportTicketPart, type SupportTicketPart } from '@/features/support/support-ticket'
import { readPanelPath } from './answer-links'
import { type CtaPart, isPublicPageUrl, parseCtaPart } from './cta-part'
import { type DeviceSetupPart, parseDeviceSetupPart } from './device-setup-part'
import { type LocationRequestPart, parseLocationRequestPart } from './location-request'
import { type PhotoRequestPart, parsePhotoRequestPart } from './photo-request'
import { type PlanView, parsePlanView } from './plan-view'
import { anyText, filledText, oneOf, readEach, setFlag, trimmedText, withoutAbsent } from './read-values'
import { type AgentNotice, parseNoticeEventData } from './turn-facts'

const IMAGE_TYPES = ['image/jpeg', 'image/png', 'image/webp'] as const
const COPY_KINDS = ['booking_link', 'bio', 'story', 'message', 'text'] as const
/**
 * Accepts image data held in the text itself. A web address does not match, so the thumbnail
 * becomes null.
 */
const THUMBNAIL = /^data:image\/(?:jpeg|png|webp);base64,[A-Za-z0-9+/]+={0,2}$/
/**
 * Serves both to test an address and to strip the scheme from the one that is displayed.
 */
const WEB_SCHEME = /^https?:\/\//
const WEB_ADDRESS = /^https?:\/\/\S+$/

/**
 * Longer lists and texts are cut to these sizes, not refused. copyText counts characters, the
 * others count items.
 */
const MOST = { questions: 4, options: 6, choices: 12, services: 3, copyBlocks: 8, copyText: 4000 }

export interface ImagePart {
  imageId: string
  mime: (typeof IMAGE_TYPES)[number]
  width: number
  height: number
  bytes: number
  stored: boolean
  thumbnail: string | null
}

export interface QuestionOption {
  labelFa: string
  /**
   * Stays absent when not sent. readChoices fills it with the label, readQuestions does not.
   */
  value?: string
  descriptionFa?: string
}

export interface Question {
  id: string
  header: string
  prompt: string
  multiple: boolean
  /** The owner may type an answer of their own. */
  allowOther: boolean
  options: QuestionOption[]
}

export interface QuestionsPart {
  id: string
  questions: Question[]
  answered?: true
}

export interface ChoicesPart {
  prompt?: string
  options: { labelFa: string; value: string }[]
  multiple?: true
  /** Offered once this plan has run. */
  afterPlanId?: string
}

export interface SetupCheckItem {
  key: string
  titleFa: string
  actionFa: string
  path: string
  kind: 'blocker' | 'recommendation'
}

export interface SetupCheckPart {
  bookable: boolean
  /**
   * The server's own count. It can differ from the blockers in the remaining list, where items
   * without a title or a valid panel path are dropped.
   */
  blockers: number
  pageUrl: string | null
  completedAt: string | null
  remaining: SetupCheckItem[]
}

export interface PagePreviewPart {
  id: string
  url: string
  displayUrl: string
  title: string
  tagline: string | null
  city: string | null
  imageUrl: string | null
  services: { name: string; durationFa: string; priceFa: string }[]
  moreServices: number
}

export interface CopyBlock {
  kind: (typeof COPY_KINDS)[number]
  labelFa: string
  text: string
}

export interface CopyBlocksPart {
  id: string
  items: CopyBlock[]
}

/**
 * The keys are the type names that the server sends. A new key does not compile until TOOL_READERS
 * has a reader for it.
 */
interface ToolParts {
  questions: QuestionsPart
  choices: ChoicesPart
  setup_check: SetupCheckPart
  location_request: LocationRequestPart
  page_preview: PagePreviewPart
  cta: CtaPart
  device_setup: DeviceSetupPart
  photo_request: PhotoRequestPart
  support_ticket: SupportTicketPart
  copy_blocks: CopyBlocksPart
}

export interface PartsByType extends ToolParts {
  text: { text: string }
  plan: { planId: string; plan: PlanView | null }
  notice: AgentNotice
  image: ImagePart
}

/**
 * Turns the map into a union with one member for each key, such as { type: 'cta' } & CtaPart, so a
 * check of type narrows the part to its fields.
 */
type Tagged<Parts> = { [Type in keyof Parts]: { type: Type } & Parts[Type] }[keyof Parts]

export type ToolPart = Tagged<ToolParts>
export type MessagePart = Tagged<PartsByType>

type Fields = Record<string, unknown>
type Readers<Parts> = { [Type in keyof Parts]: (sent: Fields) => Parts[Type] | null }

/**
 * Makes one line of the text: each run of white space, line breaks included, becomes a single
 * space before the length is cut.
 */
const cleanText = (value: unknown, max: number) => trimmedText(anyText(value)?.replace(/\s+/g, ' '), max) ?? null

/**
 * Returns the value as it was sent, without trimming, so a leading space already fails the
 * patterns that start with ^.
 */
const matching = (value: unknown, pattern: RegExp) => (typeof value === 'string' && pattern.test(value) ? value : null)

function readImage(sent: Fields): ImagePart | null {
  const imageId = filledText(sent.imageId)
  const mime = oneOf(IMAGE_TYPES, sent.mime)
  if (!imageId || !mime) return null
  // A size that is missing, unreadable or negative becomes 0, so 0 does not prove that the server
  // measured it. The image is kept in any case.
  const size = (value: unknown) => Math.max(0, Math.round(readCount(value) ?? 0))
  return {
    imageId,
    mime,
    width: size(sent.width),
    height: size(sent.height),
    bytes: size(sent.bytes),
    stored: sent.stored === true,
    thumbnail: matching(sent.thumbnail, THUMBNAIL),
  }
}

function readOption(sent: Fields): QuestionOption | null {
  const labelFa = trimmedText(sent.labelFa)
  if (!labelFa) return null
  return withoutAbsent({ labelFa, value: trimmedText(sent.value), descriptionFa: trimmedText(sent.descriptionFa) })
}

function readQuestions(part: Fields): QuestionsPart | null {
  const usedIds = new Set<string>()
  const questions = readEach(part.questions, (sent, index): Question | null => {
    const prompt = trimmedText(sent.prompt)
    // Cut after reading, so an option without a label does not use up one of the six places.
    const options = readEach(sent.options, readOption).slice(0, MOST.options)
    if (!prompt || options.length === 0) return null
    const wanted = trimmedText(sent.id) ?? `q${index + 1}`
    // Answers need to tell questions apart, so a repeated id gets its position: a second "a" in
    // second place becomes "a-2". The set holds the ids as handed out, suffix included.
    const id = usedIds.has(wanted) ? `${wanted}-${index + 1}` : wanted
    usedIds.add(id)
    const header = trimmedText(sent.header) ?? ''
    // The defaults differ: without a flag a question takes one answer, but does allow an answer of
    // the owner's own.
    return { id, header, prompt, multiple: sent.multiple === true, allowOther: sent.allowOther !== false, options }
  }).slice(0, MOST.questions)
  const id = trimmedText(part.id)
  // The part's own id is required here and is not derived from the contents, so questions without
  // it are dropped as a whole.
  return id && questions.length > 0 ? withoutAbsent({ id, questions, answered: setFlag(part.answered) }) : null
}

/**
 * Needs no id. An option without a value gets its label as the value, so "بله" alone yields "بله"
 * for both.
 */
function readChoices(sent: Fields): ChoicesPart | null {
  const options = readEach(sent.options, readOption).slice(0, MOST.choices)
  if (options.length === 0) return null
  return withoutAbsent({
    prompt: trimmedText(sent.prompt),
    options: options.map(({ labelFa, value = labelFa }) => ({ labelFa, value })),
    multiple: setFlag(sent.multiple),
    afterPlanId: filledText(sent.afterPlanId),
  })
}

function readSetupItem(sent: Fields): SetupCheckItem | null {
  const titleFa = filledText(sent.titleFa)
  const path = readPanelPath(sent.path)
  if (!titleFa || !path) return null
  const kind = sent.kind === 'blocker' ? 'blocker' : 'recommendation'
  // The path doubles as the key and the title as the action's text when these are not sent. Two
  // items with one path and no key therefore share a key.
  return { key: anyText(sent.key) ?? path, titleFa, actionFa: anyText(sent.actionFa) ?? titleFa, path, kind }
}

function readSetupCheck(sent: Fields): SetupCheckPart | null {
  // No default is taken here, since either one would state something about the business that the
  // server did not say.
  if (typeof sent.bookable !== 'boolean') return null
  return {
    bookable: sent.bookable,
    blockers: readCount(sent.blockers) ?? 0,
    pageUrl: matching(sent.pageUrl, WEB_SCHEME),
    completedAt: anyText(sent.completedAt) ?? null,
    remaining: readEach(sent.remaining, readSetupItem),
  }
}

function readPreviewService(sent: Fields) {
  const name = cleanText(sent.name, 60)
  const durationFa = cleanText(sent.durationFa, 40)
  const priceFa = cleanText(sent.priceFa, 40)
  // A service needs its name, duration and price; one that lacks any of them is left out of the
  // list.
  return name && durationFa && priceFa ? { name, durationFa, priceFa } : null
}

function readPagePreview(sent: Fields): PagePreviewPart | null {
  const url = trimmedText(sent.url)
  const title = cleanText(sent.title, 100)
  // The preview is limited to booking pages on the site's own origin, by the same check as
  // external buttons.
  if (!url || !title || !isPublicPageUrl(url)) return null
  // Without an id the address supplies one, so the same page gets the same id at every reading.
  return {
    id: filledText(sent.id) ?? `preview:${url}`,
    url,
    displayUrl: cleanText(sent.displayUrl, 120) ?? url.replace(WEB_SCHEME, ''),
    title,
    tagline: cleanText(sent.tagline, 120),
    city: cleanText(sent.city, 60),
    imageUrl: matching(sent.imageUrl, WEB_ADDRESS),
    services: readEach(sent.services, readPreviewService).slice(0, MOST.services),
    moreServices: Math.max(0, Math.floor(readCount(sent.moreServices) ?? 0)),
  }
}

function readCopyBlock(sent: Fields): CopyBlock | null {
  const labelFa = cleanText(sent.labelFa, 60)
  // Line breaks are kept, unlike in cleanText, but brought to one form before the cut, so "\r\n"
  // counts as one character and cannot be split.
  const text = trimmedText(anyText(sent.text)?.replace(/\r\n?/g, '\n'), MOST.copyText)
  return labelFa && text ? { kind: oneOf(COPY_KINDS, sent.kind) ?? 'text', labelFa, text } : null
}

function readCopyBlocks(sent: Fields): CopyBlocksPart | null {
  const items = readEach(sent.items, readCopyBlock).slice(0, MOST.copyBlocks)
  if (items.length === 0) return null
  // The fallback id joins the first 24 characters of each text. Blocks that differ only further on
  // get the same id.
  return { id: filledText(sent.id) ?? `copy:${items.map(({ text }) => text.slice(0, 24)).join('|')}`, items }
}

const TOOL_READERS: Readers<ToolParts> = {
  questions: readQuestions,
  choices: readChoices,
  setup_check: readSetupCheck,
  location_request: parseLocationRequestPart,
  page_preview: readPagePreview,
  cta: parseCtaPart,
  device_setup: parseDeviceSetupPart,
  photo_request: parsePhotoRequestPart,
  support_ticket: parseSupportTicketPart,
  copy_blocks: readCopyBlocks,
}

/**
 * Includes the tool readers, so a stored message may hold tool parts, while parseToolPart refuses
 * text, plan, notice and image.
 */
const PART_READERS: Readers<PartsByType> = {
  ...TOOL_READERS,
  text: ({ text }) => (typeof text === 'string' ? { text } : null),
  // A plan whose contents cannot be read is kept with null, so its id is not lost.
  plan: ({ planId, plan }) => (typeof planId === 'string' ? { planId, plan: parsePlanView(plan) } : null),
  notice: parseNoticeEventData,
  image: readImage,
}

/**
 * Picks the reader by the sent type and puts that type back on what it returns. An unknown type
 * and a refused part both end as null. The fields are spread last, so a reader must not return a
 * conflicting type of its own.
 */
function readPart<Parts>(readers: Readers<Parts>, sent: Fields) {
  // Going through the object's own keys keeps inherited names such as "constructor" from being
  // called as readers.
  const type = oneOf(Object.keys(readers) as (keyof Parts)[], sent.type)
  const fields = type && readers[type](sent)
  return fields ? ({ type, ...fields } as Tagged<Parts>) : null
}

export const parseToolPart = (value: unknown): ToolPart | null => readPart(TOOL_READERS, readFields(value))

export const parseMessageParts = (value: unknown): MessagePart[] =>
  readEach(value, (sent) => readPart(PART_READERS, sent))
