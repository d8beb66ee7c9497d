// `npm run control`: plays the world outside for a person who is running the demo.
import { AREAS } from './area-list'
import { describeCommand, inputOfWords } from './command-words'
import { controlClient } from './control-client'
import { DEMO_PORT } from './demo'
import { SAMPLE } from './seed/sample'

const USAGE = 'While the demo runs: npm run control -- <command> [field=value …] [business=a|b|<id>]'
const BUSINESSES: Record<string, string> = { a: SAMPLE.businessA.id, b: SAMPLE.businessB.id }

/**
 * An area without commands adds nothing to the list.
 */
const commands = AREAS.flatMap((area) => area.commands ?? [])
const origin = `http://127.0.0.1:${DEMO_PORT}`

async function run(name: string, words: string[]) {
  const command = commands.find((candidate) => candidate.name === name)
  if (!command) throw new Error(`There is no command "${name}". \`npm run control\` lists them.`)
  // This word is taken out before the fields are read, because inputOfWords throws on a field that
  // the command lacks. "business=b" gives the id of sample business B; a word outside BUSINESSES
  // is passed on as an id itself.
  const businessWord = words.find((word) => word.startsWith('business='))
  const business = businessWord?.split('=')[1] ?? 'a'
  const fieldWords = words.filter((word) => word !== businessWord)
  return controlClient(origin).run(command, inputOfWords(command, fieldWords), BUSINESSES[business] ?? business)
}

const [name, ...words] = process.argv.slice(2)
try {
  // JSON.stringify gives undefined for a command without a result, and "Done." is printed instead.
  if (name) console.log(JSON.stringify(await run(name, words), null, 2) ?? 'Done.')
  else console.log([USAGE, ...commands.map(describeCommand)].join('\n\n'))
} catch (error) {
  const { message, cause } = error as Error & { cause?: { code?: string } }
  // fetch keeps the reason for a failed connection in the error's cause; its own message would not
  // say that no server listens.
  console.error(cause?.code === 'ECONNREFUSED' ? `No demo runs at ${origin}. Start it, or name its PORT.` : message)
  process.exitCode = 1
}
