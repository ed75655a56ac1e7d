import { execSync, spawnSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'
import { chromium } from 'playwright-core'

const release = '/etc/os-release'
const isUbuntu = existsSync(release) && /^ID=ubuntu$/m.test(readFileSync(release, 'utf8'))

// Ubuntu's own chromium is a snap, which a test can't open, or a mere hint at how to get one.
const names = [...(isUbuntu ? [] : ['chromium', 'chromium-browser']), 'google-chrome-stable', 'google-chrome']

/** The browser that the journeys run in: the one named by CHROMIUM, on the PATH, or brought by the test tool. */
export function findChromium(): string | undefined {
  const onPath = names.map((name) => spawnSync('which', [name], { encoding: 'utf8' }).stdout?.trim())
  return [process.env.CHROMIUM, ...onPath, chromium.executablePath()].find((file) => file && existsSync(file))
}

/** Brings a browser where there is none. */
function bringChromium() {
  const run = (command: string) => execSync(command, { stdio: 'inherit' })
  if (isUbuntu) run('npx playwright-core install --with-deps chromium')
  else if (existsSync('/usr/bin/apt-get')) {
    const asRoot = process.getuid?.() === 0 ? '' : 'sudo '
    run(`${asRoot}apt-get update`)
    run(`${asRoot}env DEBIAN_FRONTEND=noninteractive apt-get install -y chromium fonts-noto-cjk`)
  } else run('npx playwright-core install chromium')
}

if (process.argv[1]?.endsWith('chromium.ts') && !findChromium()) bringChromium()
