// What the last reply asks of the owner, beyond the parts that name their own dock.
import { pathOf } from '@/core/router/resolve-page'
import type { ChatTurn } from '../model/chat-turn'
import type { CtaButton } from '../model/cta-part'
import type { QuestionsPart } from '../model/message-parts'
import { newestOpenPart, settledReply } from '../model/open-part'
import { LEGACY_CHOICES_PREFIX } from '../model/question-answers'

const MAX_OPTIONS = 6

/** Choices that follow no plan are asked like a form of one question. */
function choicesAsQuestion({ id, choices = [] }: ChatTurn): QuestionsPart | null {
  const asked = choices.filter(({ afterPlanId, options }) => !afterPlanId && options.length > 0)
  const part = asked.at(-1)
  if (!part) return null
  const question = {
    id: 'q1',
    header: '',
    prompt: part.prompt?.trim() ?? '',
    multiple: part.multiple === true,
    allowOther: true,
    options: part.options.slice(0, MAX_OPTIONS),
  }
  return { id: `${LEGACY_CHOICES_PREFIX}${id}:${asked.length - 1}`, questions: [question] }
}

export function pendingQuestionPart(turns: readonly ChatTurn[]): QuestionsPart | null {
  const reply = settledReply(turns)
  return reply && (newestOpenPart(reply.questions) ?? choicesAsQuestion(reply))
}

/** The button that ends the onboarding: it leads home, under the preview of the finished page. */
export function readyCtaOf(turns: readonly ChatTurn[]): { ctaId: string; button: CtaButton } | null {
  const { pagePreviews, ctas = [] } = settledReply(turns) ?? {}
  if (!pagePreviews?.length) return null
  for (const { id, buttons } of ctas.toReversed()) {
    const button = buttons.length === 1 ? buttons[0] : buttons.find(({ variant }) => variant === 'primary')
    if (button && !button.external && pathOf(button.href) === '/home') return { ctaId: id, button }
  }
  return null
}
