import type { SurveyDefinition } from './survey-definition'

export interface SurveyTextContext {
  firstName?: string | null
  workspace?: string | null
  service?: string | null
  staff?: string | null
}

const UNNAMED_COPY = { workspace: 'ما', service: 'خدمت', staff: 'همکار ما' }

/** Every name goes in through a function: as a plain replacement, "$&" in it would be read as a pattern. */
export function fillSurveyText(text: string, context: SurveyTextContext = {}): string {
  return text
    .replace(/\s?\{first_name\}/g, () => (context.firstName ? ` ${context.firstName}` : ''))
    .replaceAll('{workspace}', () => context.workspace || UNNAMED_COPY.workspace)
    .replaceAll('{service}', () => context.service || UNNAMED_COPY.service)
    .replaceAll('{staff}', () => context.staff || UNNAMED_COPY.staff)
    .replace(/\s{2,}/g, ' ')
    .replace(/\s([؟،.])/g, '$1')
    .trim()
}

/** Only the titles hold placeholders. */
export function fillSurveyDefinition(definition: SurveyDefinition, context?: SurveyTextContext): SurveyDefinition {
  const filled = <Titled extends { title: string }>(part: Titled) => ({
    ...part,
    title: fillSurveyText(part.title, context),
  })
  return { ...definition, overall: filled(definition.overall), questions: definition.questions.map(filled) }
}
