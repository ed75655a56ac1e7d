import { readFileSync } from 'node:fs'
import type { Page } from 'playwright-core'
import { newPage, openPage, type Start } from '../member'
import { playPhone, type PlayedPhone } from './native-side'

const bridges = {
  ios: '@capacitor/ios/Capacitor/Capacitor/assets/native-bridge.js',
  android: '@capacitor/android/capacitor/src/main/assets/native-bridge.js',
}

/** The app inside a phone's shell: Capacitor's own bridge script, with a strict phone behind it. */
export async function openOnPhone(
  platform: PlayedPhone['platform'],
  launchUrl?: string,
  start: Start = {},
): Promise<Page> {
  const page = await newPage()
  await page.addInitScript(playPhone, { platform, launchUrl, ownDomain: 'lumora.example' })
  await page.addInitScript({ content: readFileSync(`node_modules/${bridges[platform]}`, 'utf8') })
  await openPage(page, start)
  return page
}
