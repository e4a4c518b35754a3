let player: HTMLAudioElement | undefined

/** Plays the sound at an address in place of any that still plays; false when it is lost. */
export async function playSound(url: string) {
  player ??= new Audio()
  player.src = url
  player.volume = 1
  try {
    await player.play()
    return true
  } catch {
    return false
  }
}
