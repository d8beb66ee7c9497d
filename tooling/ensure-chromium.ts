import { execSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { findChromium } from './chromium.ts'

if (!findChromium() && process.getuid?.() === 0 && existsSync('/etc/debian_version')) {
  execSync('apt-get update -qq && apt-get install -y -qq --no-install-recommends chromium', {
    stdio: 'inherit',
    env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
  })
}

if (!findChromium()) {
  console.error('Browser tests need Chromium: install it (sudo apt-get install chromium) or set CHROMIUM_PATH.')
  process.exit(1)
}
