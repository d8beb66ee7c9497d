/*
 * Puts the test browsers in place where it has the rights, then ends with exit code 1 if Chromium
 * still cannot be found.
 */
import { execSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { findChromium, findHeadlessShell } from './chromium.ts'

const canInstall = process.getuid?.() === 0 && existsSync('/etc/debian_version')

function install(name: string) {
  try {
    execSync(`apt-get update -qq && apt-get install -y -qq --no-install-recommends ${name}`, {
      stdio: 'inherit',
      env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
    })
  } catch {
    // Not fatal: the last search below decides, so a failed install of the headless shell does not
    // end the run.
    console.error(`${name} could not be installed.`)
  }
}

if (canInstall && !findChromium()) install('chromium')
// The tests pass without it, but take longer.
if (canInstall && !findHeadlessShell()) install('chromium-headless-shell')

if (!findChromium()) {
  console.error('Browser tests need Chromium: install it (sudo apt-get install chromium) or set CHROMIUM_PATH.')
  process.exit(1)
}
