import { join } from 'node:path'
import { SAMPLE } from './seed/sample'
import { type PlatformOptions, startPlatform } from './start-platform'

export const PROJECT_DIR = join(import.meta.dirname, '..')
export const DEMO_PORT = Number(process.env.PORT || 4700)

/**
 * The server of `npm start` and `npm run dev`, on the data kept in `.data/`. Settings come from the environment:
 * PORT, OUTSIDE_PORT, DATA_FILE, SIGN_IN_CODE ("random" for a new one each time), MANY_CUSTOMERS=1, LARGE_SAMPLE=1,
 * CONTROL=1.
 */
export async function startDemo(overrides: PlatformOptions = {}) {
  const { env } = process
  const port = overrides.port ?? DEMO_PORT
  const manyCustomers = env.MANY_CUSTOMERS === '1'
  const largeSample = env.LARGE_SAMPLE === '1'
  const sampleName = largeSample ? 'large-sample' : manyCustomers ? 'many-customers' : 'platform'
  const code = env.SIGN_IN_CODE || SAMPLE.signInCode
  if (!/^(\d{6}|random)$/.test(code)) throw new Error('SIGN_IN_CODE is six digits or "random".')
  const signInCode = code === 'random' ? undefined : code

  const platform = await startPlatform({
    port,
    outsidePort: Number(env.OUTSIDE_PORT || (port && port + 1)),
    // A seed runs only once for a database, so each size of the sample has a file of its own.
    databaseFile: env.DATA_FILE || join(PROJECT_DIR, '.data', `${sampleName}.db`),
    control: env.CONTROL === '1',
    commands: true,
    manyCustomers,
    largeSample,
    signInCode,
    log: console.log,
    ...overrides,
  })
  const signInHint = `Sign in with ${SAMPLE.owner.phone} and the code ${signInCode ?? 'that is printed here'}.`
  return { ...platform, signInHint }
}
