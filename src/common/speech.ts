import { playSound } from '@/platform/sound'
import { settings } from './settings'

const VOICE = 'lan=ZH&ie=utf-8&ctp=1&pdt=301&vol=15&rate=32&per=0'

/** Speaks a prompt in place of any that still plays. One that cannot be played is silently lost. */
export function speak(text: string) {
  const { url, clientId } = settings.speech
  if (!url) return
  void playSound(
    `${url}?cuid=${encodeURIComponent(clientId)}&${VOICE}&tex=${encodeURIComponent(text)}`,
  )
}
