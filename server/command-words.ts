import { z } from 'zod'
import type { Command } from './platform/route'

/** A command as the list of `npm run control` shows it: what it does, then a line for each field. */
export function describeCommand({ name, about, input }: Command) {
  const { properties = {}, required = [] } = z.toJSONSchema(input, { io: 'input', unrepresentable: 'any' })
  const fields = Object.entries(properties as Record<string, z.core.JSONSchema.JSONSchema>).map(([field, shape]) => {
    const need = required.includes(field) ? 'required' : 'default' in shape ? `default ${shape.default}` : 'optional'
    return `    ${field}=<${shape.enum?.join('|') ?? shape.type ?? 'value'}> (${need}) ${shape.description ?? ''}`
  })
  return [`${name}: ${about}`, ...fields].map((line) => line.trimEnd()).join('\n')
}

/** A phone number must stay a text, so a value is read as JSON only where its field takes no such text. */
function fieldValue(field: z.ZodType, text: string): unknown {
  try {
    return field.safeParse(text).success ? text : JSON.parse(text)
  } catch {
    return text
  }
}

/** Reads "field=value" words into a command's input. */
export function inputOfWords({ name, input }: Command, words: string[]) {
  const entries = words.map((word) => {
    const [, field = '', text = ''] = /^(\w+)=(.*)$/s.exec(word) ?? []
    if (!Object.hasOwn(input.shape, field)) throw new Error(`${name} does not take "${word}".`)
    return [field, fieldValue(input.shape[field], text)] as const
  })
  return Object.fromEntries(entries)
}
