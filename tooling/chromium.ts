import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

const NAMES = ['chromium', 'chromium-browser', 'google-chrome']

/** The browser of the tests and the benchmark: CHROMIUM_PATH, else the first one on PATH. */
export function findChromium(): string | undefined {
  const folders = process.env.PATH?.split(delimiter) ?? []
  const onPath = NAMES.flatMap((name) => folders.map((folder) => join(folder, name)))
  return process.env.CHROMIUM_PATH ?? onPath.find((path) => existsSync(path))
}

export const chromiumOptions = () => ({ executablePath: findChromium(), args: ['--disable-quic', '--disable-gpu'] })
